#include "shop/awards/MapAwards.h"

// There is no wheel yet.
void AwardLevelEffcetControl::TellWheel(SceneObject&) {}
