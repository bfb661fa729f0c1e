#include "shop/awards/MapAwards.h"
#include "shop/windows/LoadingBgControl.h"

// There is no wheel yet.
void AwardLevelEffcetControl::TellWheel(SceneObject&) {}

// Nor can anybody log in.
void LoadingBgControl::TellLoginFailed() {}
