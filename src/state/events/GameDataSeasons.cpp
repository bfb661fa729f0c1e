/*
 * Changes the saved values of seasons, purchases and boosters and answers questions about them.
 * Setters pass a pointer to a GameData member to Save or SaveBooster, so the field and its new
 * value travel together. Unlocked pictures and frames share one text, seasonIds, which is split
 * for each question and joined again for each new unlock. Lesson levels come from one of two lists
 * that a Configure switch picks.
 */
#include "state/events/GameDataSeasons.h"

#include <algorithm>
#include <span>

#include "core/bus/EventSystem.h"
#include "engine/base/Text.h"
#include "state/config/Configure.h"
#include "state/save/Boosters.h"
#include "state/save/GameData.h"
#include "state/save/SavedFields.h"

// --- Seasons and gifts ---

int GameDataSeasons::GetDefaultSeasonId() {
  // Zero means not chosen yet, so the first call settles on 1001 and later calls return the same.
  if (DefaultSeasonId == 0) DefaultSeasonId = FirstSeason;
  return DefaultSeasonId;
}

void GameDataSeasons::SaveSeasonIds(std::string_view ids) { Save(&GameData::seasonIds, ids); }
void GameDataSeasons::SaveSeasonBuyVip() { Save(&GameData::CurOpenSeasonVip, 1); }
void GameDataSeasons::SaveGoldenPigCoin(int coin) { Save(&GameData::goldenPigCoin, coin); }
void GameDataSeasons::SaveStartAwardId(int number) { Save(&GameData::startAwardId, number); }

namespace {

// The pictures and the frames of "1005#1006-2003".
std::vector<std::string> Unlocked(std::string_view ids) {
  // The example splits into "1005#1006" and "2003". A text without '-' gives two empty lists, so
  // indexes 0 and 1 exist either way.
  std::vector<std::string> lists = engine::Split(ids, '-');
  return lists.size() < 2 ? std::vector<std::string>(2) : lists;
}

// Adds an id once: type 0 extends the text before '-', type 1 the text after it. With "1005-2003",
// type 0 and id 1006 save "1005#1006-2003". Ids below 1000 count as open already and are never
// written.
void Unlock(GameDataSeasons& seasons, int type, int id) {
  if (seasons.SeasonIconAndSideIsOpen(type, id)) return;
  std::vector<std::string> lists = Unlocked(seasons.seasonIds);
  lists[type] += (lists[type].empty() ? "" : "#") + std::to_string(id);
  seasons.SaveSeasonIds(lists[0] + "-" + lists[1]);
}

}  // namespace

void GameDataSeasons::SaveSeasonIocn(int id) { Unlock(*this, 0, id); }
void GameDataSeasons::SaveSeasonSide(int id) { Unlock(*this, 1, id); }

bool GameDataSeasons::SeasonIconAndSideIsOpen(int type, int id) const {
  const std::vector<std::string> ids = engine::Split(Unlocked(seasonIds)[type == 0 ? 0 : 1], '#');
  return id < 1000 ||
         std::ranges::any_of(ids, [id](const std::string& each) { return engine::ToInt(each) == id; });
}

void GameDataSeasons::SaveFirstPay() {
  Save(&GameData::firstPay, 1);
  EventSystem::PushDelayEvent(EventNameConfig::EVENT_REMOVE_ADS);
}

// --- Levels of lessons ---

namespace {

// The span points into the arrays of the given object, so it must not outlive that object.
std::span<const int> GiftLevels(const GameDataSeasons& seasons) {
  if (Configure::instance()->s5_ab_GiftThird != 0) return seasons.GiftLevelListAB;
  return seasons.GiftLevelList;
}

}  // namespace

// An index outside the chosen list gives 0. Index 2 gives 23 from the usual list and 14 from the
// AB one.
int GameDataSeasons::GetGiftID(int giftid) const {
  const std::span<const int> levels = GiftLevels(*this);
  return giftid >= 0 && giftid < static_cast<int>(levels.size()) ? levels[static_cast<std::size_t>(giftid)]
                                                                 : 0;
}

// --- Boosters before a level ---

int GameDataSeasons::GetBeginChooseOne() { return GetBooster(&GameData::beginEffectOne); }
int GameDataSeasons::GetBeginChooseTwo() { return GetBooster(&GameData::beginEffectTwo); }
int GameDataSeasons::GetBeginChooseThree() { return GetBooster(&GameData::beginEffectThree); }

void GameDataSeasons::SaveBeginOne(int number) { SaveBooster(&GameData::beginEffectOne, number); }
void GameDataSeasons::SaveBeginTwo(int number) { SaveBooster(&GameData::beginEffectTwo, number); }
void GameDataSeasons::SaveBeginThree(int number) { SaveBooster(&GameData::beginEffectThree, number); }

// --- Neither the game nor a tool calls these ---

int GameDataSeasons::GetBeginChoose(int index) const {
  const int counts[] = {beginEffectOne, beginEffectTwo, beginEffectThree};
  return index >= 0 && index < 3 ? counts[index] : 0;
}
