#include "state/save/GameData.h"

void GameDataDevice::InitVideoCanUseInLevel() {}
bool GameDataDevice::IsVideoCanUseInLevel() { return false; }
void GameDataDevice::UpdateVideoUseTimeInLevel() {}
bool GameDataDevice::AdServiceIsHide() const { return true; }
bool GameDataDevice::IsLiuHai() { return false; }
void GameDataDevice::IsIosLiuHai(Ref<SceneObject>, float, float) {}
