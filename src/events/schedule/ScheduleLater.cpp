#include "events/schedule/ActivityControl.h"
#include "events/schedule/WinBuffBtnControl.h"
#include "map/road/MapScene.h"

void ActivityControl::ActivityButtonClick() { MapScene::instance->ActivityButtonClick(ActivityId); }
void ActivityControl::UpdateActInfo(int id) { ActivityId = id; }
void ActivityControl::UpdateRed() {}
void ActivityControl::PlayAction() {}

void WinBuffBtnControl::PlayAction() {}
