#include "state/events/GameDataChallenges.h"

#include "engine/World.h"
#include "engine/files/Store.h"
#include "state/ChosenLevel.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"
#include "state/save/SavedFields.h"

// --- What kind of level is played ---

void GameDataChallenges::Set_LevelInfo(int type, int realId, int sendId, std::string_view showName,
                                       std::string_view bossAward, float bossStep) {
  LeveType = type;
  LeveReallyId = realId;
  LeveSendId = sendId;
  LeveNameShow = showName;
  WinBossAward = bossAward;
  WinBossStep = bossStep;
}

void GameDataChallenges::ResetWinBoss() {
  if (IsWinBuffBossLevel()) Set_LevelInfo(0, 0, 0, "", "", 0);
}

int GameDataChallenges::GetLevelType() const {
  switch (KindOfLevel()) {
    case LevelKind::Snail:
      return 2;
    case LevelKind::Hard:
      return 3;
    case LevelKind::Pirate:
      return 15;
    default:
      return 1;
  }
}

// --- The win streak ---

void GameDataChallenges::SaveWinbuffCoin(int coin) { Save(&GameData::winbuffCoin, coin); }

bool GameDataChallenges::IsWinbuffCanAdd() const {
  return GameData::current->HardLevelId <= 0 && !Configure::instance()->AutoRunLevelTestPass;
}

bool GameDataChallenges::IsWinbuffCanShow() const { return IsWinbuffCanAdd() && winbuffCoin > 0; }

// The snail's levels get the gifts of the streak, and leave it as it is.
bool GameDataChallenges::IsWinbuffAtStake() const {
  return IsWinbuffCanAdd() && KindOfLevel() != LevelKind::Snail;
}

void GameDataChallenges::LoseWinbuff() {
  if (IsWinbuffAtStake()) SaveWinbuffCoin(0);
}

bool GameDataChallenges::IsWinbuffDouble() const {
  return Configure::instance()->s5_ab_winbuff_ten == 1 && winbuffCoin > 9;
}

bool GameDataChallenges::IsWinBuffNowifi() const {
  const GameData& player = *GameData::current;
  return winbuffCoin <= 0 && (!player.CheckInternet() || !player.CheckNetworkConnect_Special());
}

// --- The ladders ---

void GameDataChallenges::SavePiratekingNum(int num) { Save(&GameData::piratekingNum, num); }
void GameDataChallenges::SavePiratekingLevel(int level) { Save(&GameData::piratekingLevel, level); }
void GameDataChallenges::SavePiratekingPro(int pro) { Save(&GameData::piratekingPro, pro); }
void GameDataChallenges::SavePiratekingGetId(std::string_view ids) { Save(&GameData::piratekingGetId, ids); }

void GameDataChallenges::CleanPiratePro(bool isLevelFial) {
  piratekingCleanPro = isLevelFial;
  SavePiratekingPro(0);
}

void GameDataChallenges::InitDragonKing_Prefs() {
  dragonkingLevel = engine::store().GetInt(Configure::dragonking_level);
  dragonkingPro = engine::store().GetInt(Configure::dragonking_pro);
}

// --- Neither the game nor a tool calls these ---

int GameDataChallenges::AddDragonKingLevel(int addNum) {
  engine::store().SetInt(Configure::dragonking_level, dragonkingLevel += addNum);
  return dragonkingLevel;
}

int GameDataChallenges::AddDragonKingPro(int addNum) {
  engine::store().SetInt(Configure::dragonking_pro, dragonkingPro += addNum);
  return dragonkingPro;
}
