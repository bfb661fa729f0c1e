#include "hud/result/FlyGold.h"

void FlyGold::ShowInit() { animator->SetEnabled(true); }
