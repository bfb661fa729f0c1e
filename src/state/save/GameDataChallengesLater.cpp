#include "state/save/GameData.h"

void GameDataChallenges::AddPiratekingNum() {}
