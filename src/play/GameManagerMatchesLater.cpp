#include "play/GameManager.h"

void GameManager::SetIsLanded(bool) {}
void GameManager::SetIsFly(bool, float) {}
bool GameManager::NotNeedWait() const { return false; }
void GameManager::ProcessMatch(const Match&) {}
Steps GameManager::ProcessMatchQueue() { co_return; }
void GameManager::JewelProcessMatch(Match) {}
Steps GameManager::ProcessMatchWait(Match, Ref<Jewel>) { co_return; }
Steps GameManager::ProcessMatchWait2(Match) { co_return; }
void GameManager::OnMatchQueueFinished() {}
bool GameManager::CanTriggerAutoMatch() const { return false; }
void GameManager::CheckProcessMatch() {}
Steps GameManager::WaitCheckProcessMatch() { co_return; }
Steps GameManager::WaitCheckProcessMatch2() { co_return; }
void GameManager::OnJewelLand(const Ref<Jewel>&) {}
void GameManager::OnJewelMove() {}
void GameManager::OnHit(const CellHit&) {}
bool GameManager::IsJewelMovable(const Ref<Jewel>&) const { return false; }
bool GameManager::IsJeweAllowMove(const Match&) const { return false; }
bool GameManager::IsJeweactiveSelf(const Match&) const { return false; }
