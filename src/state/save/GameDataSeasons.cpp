/*
 * Saves the player's season, gift and booster values, and tells which levels carry a chest. A
 * pointer to a GameData member tells Save and SaveBooster which value is meant, so no key is
 * spelled out here. The two chest questions get their list from one helper, so they follow the
 * same switch.
 */
#include "state/save/GameDataSeasons.h"

#include <algorithm>
#include <span>

#include "core/bus/EventSystem.h"
#include "state/Boosters.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"
#include "state/save/SavedFields.h"

// --- Seasons and gifts ---

int GameDataSeasons::GetDefaultSeasonId() {
  // Zero stands for not chosen yet; the first call turns it into FirstSeason.
  if (DefaultSeasonId == 0) DefaultSeasonId = FirstSeason;
  return DefaultSeasonId;
}

void GameDataSeasons::SaveSeasonIds(std::string_view ids) { Save(&GameData::seasonIds, ids); }
// This value is marked storeOnly in the table of saved fields, so Save keeps it out of the cloud.
void GameDataSeasons::SaveSeasonBuyVip() { Save(&GameData::CurOpenSeasonVip, 1); }
void GameDataSeasons::SaveGoldenPigCoin(int coin) { Save(&GameData::goldenPigCoin, coin); }
void GameDataSeasons::SaveStartAwardId(int number) { Save(&GameData::startAwardId, number); }

void GameDataSeasons::SaveFirstPay() {
  // Saved before the event is pushed, so that a listener finds firstPay at 1.
  Save(&GameData::firstPay, 1);
  EventSystem::PushDelayEvent(EventNameConfig::EVENT_REMOVE_ADS);
}

// --- Levels with a chest ---

namespace {

std::span<const int> GiftLevels(const GameDataSeasons& seasons) {
  if (Configure::instance()->s5_ab_GiftThird != 0) return seasons.GiftLevelListAB;
  return seasons.GiftLevelList;
}

}  // namespace

bool GameDataSeasons::IsShowGiftEffect(int level) const {
  return std::ranges::count(GiftLevels(*this), level) > 0;
}

int GameDataSeasons::GetGiftID(int giftid) const {
  const std::span<const int> levels = GiftLevels(*this);
  // `giftid` counts from 0: in a list of three, 2 gives the last level, while 3 and -1 give 0.
  return giftid >= 0 && giftid < static_cast<int>(levels.size()) ? levels[static_cast<std::size_t>(giftid)]
                                                                 : 0;
}

// --- Boosters before a level ---

int GameDataSeasons::GetBeginChooseOne() { return GetBooster(&GameData::beginEffectOne); }
int GameDataSeasons::GetBeginChooseTwo() { return GetBooster(&GameData::beginEffectTwo); }
int GameDataSeasons::GetBeginChooseThree() { return GetBooster(&GameData::beginEffectThree); }

int GameDataSeasons::GetBeginChoose(int index) const {
  // Index 0 is beginEffectOne and 2 is beginEffectThree; 3 or -1 gives 0.
  const int counts[] = {beginEffectOne, beginEffectTwo, beginEffectThree};
  return index >= 0 && index < 3 ? counts[index] : 0;
}

void GameDataSeasons::SaveBeginOne(int number) { SaveBooster(&GameData::beginEffectOne, number); }
void GameDataSeasons::SaveBeginTwo(int number) { SaveBooster(&GameData::beginEffectTwo, number); }
void GameDataSeasons::SaveBeginThree(int number) { SaveBooster(&GameData::beginEffectThree, number); }
