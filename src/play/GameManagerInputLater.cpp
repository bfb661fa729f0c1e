#include "play/GameManager.h"

void GameManager::OnSwipe(Actions) {}
bool GameManager::CanSelete(int, int) const { return false; }
void GameManager::SwipeJewels(const Ref<Jewel>&, const Ref<Jewel>&) {}
void GameManager::SwipeJewelsPos(const Ref<Jewel>&, const DropLocation&) {}
bool GameManager::IsMoveValid(const Ref<Jewel>&, const Ref<Jewel>&, bool) const { return false; }
bool GameManager::IsPowerUpManualTriggerMode() const { return false; }
void GameManager::ActivatePowerJewelManual(const Ref<Jewel>&, const Ref<Jewel>&) {}
void GameManager::OnValidSwipe() {}
Steps GameManager::_OnValidSwipe() { co_return; }
void GameManager::CleanSelectJewel() {}
