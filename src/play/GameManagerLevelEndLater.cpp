#include "play/GameManager.h"

void GameManager::CheckNoMoreMoves() {}
void GameManager::ForceReSpawn() {}
void GameManager::OnOutOfMoves() {}
Steps GameManager::_OnOutOfMoves() { co_return; }
Steps GameManager::GOSceneNoWait() { co_return; }
void GameManager::IsLevelCompleted(bool) {}
Steps GameManager::OnLevelCompleted() { co_return; }
void GameManager::QuickEndFun() {}
void GameManager::LevelClearedMessageObjClose() {}
void GameManager::OnTimeUp() {}
Steps GameManager::Timeover() { co_return; }
void GameManager::OnMissionFailed(bool) {}
void GameManager::GM_PassLevel() {}
void GameManager::GM_FailLevel() {}
void GameManager::OpenAgainWinObject() {}
void GameManager::DieUpdateFreeItem() {}
void GameManager::ShowInterstitialVideoWin() {}
Steps GameManager::ShowInterstitialVideoWait() { co_return; }
void GameManager::CheckPuzzleAddBuff() {}
