#include "state/ChosenLevel.h"

#include <algorithm>

#include "board/LevelFactory.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

namespace {

constexpr int kSnailRace = 3, kBossLevel = 4;  // as LeveType holds them
constexpr int kSilverCoinLevel = 126;
constexpr int kFirstCoinLevel = 40000;

int NewestOfTheRoad() {
  return std::clamp(GameData::instance()->openedLevel, 1, Configure::instance()->maxLevel);
}

}  // namespace

LevelKind KindOfLevel() {
  const GameData& player = *GameData::instance();
  if (player.PirateKingId > 0) return LevelKind::Pirate;
  if (player.HardLevelId > 0) return LevelKind::Hard;
  if (player.LeveType == kSnailRace) return LevelKind::Snail;
  if (player.SilverCoinId == kSilverCoinLevel) return LevelKind::Silver;
  if (LevelFactory::CurrentLevel >= kFirstCoinLevel) return LevelKind::Coin;
  return player.LeveType == kBossLevel ? LevelKind::Boss : LevelKind::Road;
}

void ChooseLevel(const LevelChoice& level) {
  const auto is = [kind = level.kind](LevelKind asked) { return kind == asked; };
  const bool inAChapter = is(LevelKind::Hard) || is(LevelKind::Pirate);
  GameData& player = *GameData::instance();
  LevelFactory::CurrentLevel = level.number > 0 ? level.number : NewestOfTheRoad();
  player.PirateKingId = is(LevelKind::Pirate) ? 1 : 0;
  player.HardLevelId = inAChapter ? level.number : 0;
  player.HardLevelName = inAChapter ? level.name : "";
  player.CurHardLevelInfo = level.chapter;
  player.SilverCoinId = is(LevelKind::Silver) ? kSilverCoinLevel : 0;
  const int type = is(LevelKind::Snail) ? kSnailRace : is(LevelKind::Boss) ? kBossLevel : 0;
  player.Set_LevelInfo(type, type ? level.number : 0, level.reportedAs, type ? level.name : "",
                       level.bossAward, level.bossStep);
}

void ForgetLevel() {
  ChooseLevel({.kind = KindOfLevel() == LevelKind::Pirate ? LevelKind::Pirate : LevelKind::Road});
}
