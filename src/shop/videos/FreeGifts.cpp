#include "shop/videos/FreeGifts.h"

#include <algorithm>

#include "core/tables/JsonLoader.h"
#include "core/util/TimerManager.h"
#include "shop/rewards/RewardPopups.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

using EnumAll::OutputType;

int FreeGifts::SecondsLeft() {
  TimerManager& timers = *TimerManager::instance();
  timers.UpdateFreeTurnTimer_FreeGift();
  return std::max(
      0, 3600 * timers.GetFreeGiftHours() + 60 * timers.GetFreeGiftMinutes() + timers.GetFreeGiftSeconds());
}

int FreeGifts::CoinVideosLeft() {
  const Configure& settings = *Configure::instance();
  return std::max(0, settings.FreeGoldMaxTimes - settings.CurFreeGoldTimes());
}

// Of two rows that hold the roll, the one with the higher id wins.
std::string FreeGifts::RewardFor(int roll) {
  enum Cell { kId, kFrom, kBelow, kReward };
  constexpr int kRows = 20;
  std::string reward = "0#1";
  int winner = 1;
  for (const Row& row : JsonLoader::instance()->FreeGiftList) {
    const int id = row[kId].Int();
    if (id < winner || id > kRows || roll < row[kFrom].Int() || roll >= row[kBelow].Int()) continue;
    if (Rewards::Read(row[kReward].Text()).empty()) continue;
    winner = id;
    reward = row[kReward].Text();
  }
  return reward;
}

void FreeGifts::Pay() {
  Configure& settings = *Configure::instance();
  GameData& player = *GameData::instance();
  if (settings.s5_ab_freegift_justgold == 1) {
    settings.SetCurFreeGoldTimes(settings.CurFreeGoldTimes() + 1);
    return RewardPopups::Show(Rewards::Grant(kCoins, OutputType::ad));
  }
  TimerManager::instance()->UpdateFreeTime_FreeGift();
  const Goods goods = Rewards::Grant(player.FreeGift, OutputType::freegift_1);
  for (const Good& good : goods) {
    if (good.IsLives() && good.item != EnumAll::ITEM_ID::Life) player.AdAddLifeOne = true;
    player.FreeGiftEvent(std::to_string(good.Id()));
  }
  RewardPopups::Show(goods);
}
