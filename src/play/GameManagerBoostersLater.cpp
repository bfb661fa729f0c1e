#include "play/GameManager.h"

void GameManager::processBooster(int, int, std::string_view) {}
void GameManager::processBooster(const Ref<Jewel>&, std::string_view) {}
void GameManager::AddThunderBolt(int, int) {}
void GameManager::AddThunderBoltDelay(int, int, bool) {}
Steps GameManager::DelayAddThunderBolt(int, int, bool) { co_return; }
bool GameManager::IsHammerImmuneTarget(int, int) const { return false; }
bool GameManager::IsHammerImmuneJewel(const Ref<Jewel>&) const { return false; }
void GameManager::AddSilverBooster(int, int) {}
void GameManager::AddGoldBooster(int, int) {}
void GameManager::AddOrbBooster(int, int) {}
void GameManager::AddColorJewel(int, int, std::string_view, bool) {}
void GameManager::UpdateAllJewel() {}
void GameManager::AddFiveMoves(int, bool) {}
void GameManager::AddStorm() {}
Steps GameManager::_ShowStorm() { co_return; }
void GameManager::SendItemUse(int, int) {}
