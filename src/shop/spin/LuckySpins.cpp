#include "shop/spin/LuckySpins.h"

#include <algorithm>

#include "board/LevelFactory.h"
#include "core/util/TimerManager.h"
#include "engine/World.h"
#include "engine/base/Random.h"
#include "engine/files/Store.h"
#include "shop/rewards/OwedRewards.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

using engine::store;
using EnumAll::OutputType;
using Price = LuckySpins::Price;

namespace {

constexpr int kTurnCost[] = {100, 200, 300, 400, 800};  // the last one holds from then on
constexpr int kAddNum = 3, kAddMaxNum = 13;  // how much a bought spin widens the top range, and all of them
constexpr int kJackpotTime = 1;              // so many free spins win the jackpot for certain
constexpr std::string_view kLuck = "MaxLuckCount";
static_assert(LuckySpins::maxCount >= 2);

int BoughtToday() { return std::clamp(store().GetInt(Configure::string_luckyspin2_today), 0, 9999); }
float LuckCount() { return std::max(0.f, store().GetFloat(kLuck)); }

void SetSpinsToday(int spins) {
  Configure& settings = *Configure::instance();
  store().SetInt(Configure::string_lucky_spin_isget, settings.LuckySpinIsGet = spins);
  store().SetText(Configure::string_lucky_spin_date, settings.LastLuckySpin = Configure::Today());
  store().Flush();
}

void Report(const std::string& what, int id) {
  GameData::instance()->CloudCommonEvent("s5_action_luckyspin_" + what, std::to_string(id));
}

bool TakeCertainJackpot() {
  int& given = Configure::instance()->luckyspin2_jackpot_isget;
  if (given >= kJackpotTime) return false;
  store().SetInt(Configure::string_luckyspin2_jackpot_isget, ++given);
  return true;
}

int DrawWithLuck(const WheelSectors& sectors, Price price) {
  const int wider = std::min(kAddMaxNum, kAddNum * BoughtToday());
  const int top = wider + 99;
  const int value = engine::random().rewards.Range(0, top + 1);
  const float luck = LuckCount() + (value == top ? 0 : 1);
  const bool certain = (price != Price::Coins && TakeCertainJackpot()) || luck >= LuckySpins::maxCount;
  const int slot = sectors.SlotOf(certain ? top : value, wider).value_or(1);
  const bool jackpot = sectors[slot] && sectors[slot]->IconId == WheelSector::kSpecial;
  store().SetFloat(kLuck, certain || jackpot ? 0 : luck);
  return slot;
}

void PayCoins() {
  constexpr int kSpentOnWheel = 16;
  GameData& player = *GameData::instance();
  const int cost = LuckySpins::TurnCost();
  player.SendConsume(kSpentOnWheel, LevelFactory::CurrentLevel, EnumAll::ITEM_ID::Gold, cost);
  player.SpendPlayerCoin(cost);
  store().SetInt(Configure::string_luckyspin2_today, BoughtToday() + 1);
}

}  // namespace

void LuckySpins::CheckDay() { Configure::instance()->AnotherDayCheck(Configure::Today()); }

int LuckySpins::SpinsToday() { return Configure::instance()->LuckySpinIsGet; }

int LuckySpins::CoolDown() {
  TimerManager& timers = *TimerManager::instance();
  timers.UpdateFreeTurnTimer_LuckySpin();
  return std::max(0, 3600 * timers.TimerRemainingHours_LuckySpin +
                         60 * timers.TimerRemainingMinutes_LuckySpin +
                         timers.TimerRemainingSeconds_LuckySpin);
}

void LuckySpins::StartCoolDown() { TimerManager::instance()->UpdateFreeTime_LuckySpin(); }

// --- The first wheel ---

bool LuckySpins::IsDayUsedUp() { return SpinsToday() >= Configure::instance()->LuckySpinTimeMax; }
bool LuckySpins::IsGiftDue() { return SpinsToday() == kSpinsForGift; }

LuckySpins::Spin LuckySpins::SpinFirstWheel(const WheelSectors& sectors) {
  const int slot = sectors.SlotOf(engine::random().rewards.Range(0, 100)).value_or(0);
  if (!sectors[slot]) return {slot};
  SetSpinsToday(SpinsToday() + 1);
  Report(std::to_string(SpinsToday()), sectors[slot]->IconId);
  return {slot, OwedRewards::Add(sectors[slot]->ItemList, OutputType::wheelOfFortune)};
}

int LuckySpins::ClaimGift() {
  SetSpinsToday(kSpinsForGift + 1);
  Report("10", WheelSector::kCoins);
  return OwedRewards::Add(WheelSectors::GiftBarReward(), OutputType::wheelOfFortune);
}

// --- The second wheel ---

bool LuckySpins::HasFreeSpin() {
  return SpinsToday() == 0 && Configure::instance()->s5_ab_luckyspin_nofree == 0;
}

int LuckySpins::TurnCost() { return kTurnCost[std::min<int>(BoughtToday(), std::size(kTurnCost) - 1)]; }

float LuckySpins::Luck() { return std::min(1.f, LuckCount() / (maxCount - 1)); }

std::optional<LuckySpins::Spin> LuckySpins::SpinSecondWheel(const WheelSectors& sectors, Price price) {
  CheckDay();
  if (price == Price::Free && !HasFreeSpin()) return std::nullopt;
  if (price == Price::Coins && GameData::instance()->playerCoin < TurnCost()) return std::nullopt;
  const int slot = DrawWithLuck(sectors, price);
  if (!sectors[slot]) return Spin{slot};  // and costs nothing

  const bool isOfYesterday = price == Price::Video && HasFreeSpin();  // midnight came during the video
  if (price == Price::Coins) PayCoins();
  if (price != Price::Coins && !isOfYesterday) SetSpinsToday(std::min(SpinsToday() + 1, 2));
  if (price == Price::Video) StartCoolDown();
  Report(price == Price::Coins ? "cost" : price == Price::Free ? "free" : "ad", sectors[slot]->IconId);
  const OutputType source = price == Price::Coins  ? OutputType::wheelOfFortune_2
                            : price == Price::Free ? OutputType::wheelOfFortune_1
                                                   : OutputType::wheelOfFortune_3;
  return Spin{slot, OwedRewards::Add(sectors[slot]->ItemList, Rewards::ChangeOutputType(source))};
}
