#include "state/save/GameData.h"

bool GameDataChallenges::IsPirateBossOpen(const Level*, bool) { return false; }
void GameDataChallenges::CheckIsWinBuffBossLevel(bool) {}
void GameDataChallenges::AddPiratekingNum() {}
