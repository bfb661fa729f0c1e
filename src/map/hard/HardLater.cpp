#include "map/hard/HardLevelBtnGhostControl.h"
#include "map/hard/HardLevelControl.h"

void HardLevelBtnGhostControl::Init(std::shared_ptr<HardLevel>) {}
void HardLevelControl::Init(std::shared_ptr<HardLevel>, bool) {}
