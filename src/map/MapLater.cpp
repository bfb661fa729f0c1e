#include "map/HardLevelBtnGhostControl.h"
#include "map/HardLevelControl.h"

void HardLevelBtnGhostControl::Init(std::shared_ptr<HardLevel>) {}
void HardLevelControl::Init(std::shared_ptr<HardLevel>, bool) {}
