/*
 * Stores the chosen level in GameData and LevelFactory::CurrentLevel and reads its kind back from
 * there. ChooseLevel writes the fields that KindOfLevel decodes, so a change to one must be
 * matched in the other. The questions about road, stars and pay build on KindOfLevel, since a
 * number alone doesn't tell the kind.
 */
#include "state/ChosenLevel.h"

#include <algorithm>

#include "board/LevelFactory.h"
#include "map/hard/HardLevel.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

namespace {

constexpr int kSnailRace = 3, kBossLevel = 4;  // as LeveType holds them
constexpr int kFirstCoinLevel = 40000;

int NewestOfTheRoad() {
  // If openedLevel is 51 and maxLevel 50, the answer is 50; below 1 it is 1.
  return std::clamp(GameData::instance()->openedLevel, 1, Configure::instance()->maxLevel);
}

}  // namespace

LevelKind KindOfLevel() {
  const GameData& player = *GameData::instance();
  // The order of the questions matters. Pirate levels fill HardLevelId too, so PirateKingId has to
  // tell them from the trails. If it is set while HardLevelId is 0, as ForgetLevel leaves it in
  // the bay, the later questions decide.
  if (player.HardLevelId > 0) return player.PirateKingId > 0 ? LevelKind::Pirate : LevelKind::Hard;
  if (player.LeveType == kSnailRace) return LevelKind::Snail;
  if (player.SilverCoinId == kSilverCoinLevel) return LevelKind::Silver;
  if (LevelFactory::CurrentLevel >= kFirstCoinLevel) return LevelKind::Coin;
  return player.LeveType == kBossLevel ? LevelKind::Boss : LevelKind::Road;
}

bool IsOnTheRoad() {
  const LevelKind kind = KindOfLevel();
  return kind == LevelKind::Road || kind == LevelKind::Boss;
}

bool IsRoadLevel(int number) { return LevelFactory::CurrentLevel == number && IsOnTheRoad(); }
bool IsAmongTheFirst(int last) { return LevelFactory::CurrentLevel <= last && IsOnTheRoad(); }

int StarsWonBefore() {
  GameData& player = *GameData::instance();
  if (IsOnTheRoad()) return player.GetLevelStar(LevelFactory::CurrentLevel);
  // A trail's stars are kept in its chapter; without one, or for other side levels, the answer is
  // 0.
  if (KindOfLevel() != LevelKind::Hard || !player.CurHardLevelInfo) return 0;
  const HardLevel& chapter = *player.CurHardLevelInfo;
  return chapter.star.at(chapter.PlaceOf(player.HardLevelId));
}

// Neither the pirate king's levels nor the last one of the road do, and coin levels pay otherwise.
bool PaysForStars() {
  const LevelKind kind = KindOfLevel();
  if (kind == LevelKind::Hard) return true;
  // IsRoadLevel also holds for a boss level, so the road's last level doesn't pay with a boss
  // either.
  return kind != LevelKind::Pirate && kind != LevelKind::Coin &&
         !IsRoadLevel(Configure::instance()->maxLevel);
}

void ChooseLevel(const LevelChoice& level) {
  const auto is = [kind = level.kind](LevelKind asked) { return kind == asked; };
  const bool inAChapter = is(LevelKind::Hard) || is(LevelKind::Pirate);
  // Only the snail race and the boss have a type; for all other kinds it is 0, and Set_LevelInfo
  // then gets neither number nor name.
  const int type = is(LevelKind::Snail) ? kSnailRace : is(LevelKind::Boss) ? kBossLevel : 0;
  GameData& player = *GameData::instance();
  LevelFactory::CurrentLevel = level.number > 0 ? level.number : NewestOfTheRoad();
  player.PirateKingId = is(LevelKind::Pirate) ? 1 : 0;
  // A trail or pirate level needs a number above 0, since KindOfLevel recognizes both by this
  // field.
  player.HardLevelId = inAChapter ? level.number : 0;
  player.HardLevelName = inAChapter ? level.name : "";
  player.CurHardLevelInfo = level.chapter;
  player.isMoreStar = level.forStars;
  player.SilverCoinId = is(LevelKind::Silver) ? kSilverCoinLevel : 0;
  player.Set_LevelInfo(type, type ? level.number : 0, level.reportedAs, type ? level.name : "",
                       level.bossAward, level.bossStep);
  Configure::instance()->IsDropCollectLevel = false;  // until its window has promised lanterns
}

void ForgetLevel() {
  // Has to be read before ChooseLevel, which sets PirateKingId afresh. No number is passed, so
  // HardLevelId becomes 0 and the road's newest level is current, even in the bay.
  const bool inTheBay = GameData::instance()->PirateKingId > 0;
  ChooseLevel({.kind = inTheBay ? LevelKind::Pirate : LevelKind::Road});
}
