#include "map/Templates.h"
#include "map/hard/HardLevelBtnGhostControl.h"
#include "map/hard/HardLevelControl.h"
#include "map/road/MapScene.h"

void HardLevelBtnGhostControl::Init(std::shared_ptr<HardLevel>) {}
void HardLevelBtnGhostControl::BoxShow() {}
void HardLevelControl::Init(std::shared_ptr<HardLevel>, bool) {}

void AddHardLevelButton(MapScene& map, engine::Vec2) { map.HardLevelBtn = nullptr; }
void AddHardLevelWindow(MapScene& map) { map.HardLevelWin = nullptr; }
