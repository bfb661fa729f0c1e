#include <algorithm>

#include "core/bus/EventSystem.h"
#include "core/util/Period.h"
#include "core/util/TimeStamp.h"
#include "engine/World.h"
#include "engine/files/Store.h"
#include "state/config/Configure.h"
#include "state/save/Boosters.h"
#include "state/save/GameData.h"
#include "state/save/Incoming.h"
#include "state/save/SavedFields.h"

using engine::store;
using EnumAll::ITEM_ID;

namespace {

// Moves a moment to now, so that no second counts twice, and gives the whole seconds that have passed.
float Advance(std::string& moment) {
  const double passed = std::floor(TimeStamp::SecondsSince(moment).value_or(0));
  moment = TimeStamp::Now();
  return static_cast<float>(passed);
}

// --- Boosters: counted ---

struct Booster {
  ITEM_ID item;
  int GameData::* count;
  int mended = 1;
};
constexpr Booster kBoosters[] = {
    {ITEM_ID::Item1, &GameData::singleBreaker},   {ITEM_ID::Item2, &GameData::rowBreaker},
    {ITEM_ID::Item3, &GameData::columnBreaker},   {ITEM_ID::Item4, &GameData::rainbowBreaker},
    {ITEM_ID::Item5, &GameData::fiveMoves, 0},    {ITEM_ID::Item6, &GameData::ovenBreaker},
    {ITEM_ID::Item7, &GameData::beginEffectOne},  {ITEM_ID::Item8, &GameData::beginEffectTwo},
    {ITEM_ID::Item9, &GameData::beginEffectThree}};

const Booster* BoosterOf(ITEM_ID item) {
  const auto* found = std::ranges::find(kBoosters, item, &Booster::item);
  return found == std::end(kBoosters) ? nullptr : found;
}

// --- Lives: they grow back one by one ---

struct Lives {
  int ConfigureLives::* count;
  float ConfigureLives::* timer;         // seconds to the next one; 0 when none is missing
  std::string ConfigureLives::* moment;  // for which the seconds hold
  int (ConfigureLives::*most)() const;
  int (ConfigureLives::*recovery)() const;  // seconds from one to the next
  ITEM_ID item;
  std::string_view countKey, timerKey, momentKey;
};
constexpr Lives kLives = {
    &ConfigureLives::life,       &ConfigureLives::timer,           &ConfigureLives::exitDateTime,
    &ConfigureLives::GetMaxLife, &ConfigureLives::GetRecoveryTime, ITEM_ID::Life,
    Configure::stringLife,       Configure::stringTimer,           Configure::exit_date_time};
constexpr Lives kLivesAct = {
    &ConfigureLives::lifeAct,       &ConfigureLives::timerAct,           &ConfigureLives::exitDateTimeAct,
    &ConfigureLives::GetMaxLifeAct, &ConfigureLives::GetRecoveryTimeAct, ITEM_ID::LifeAct,
    Configure::stringLifeAct,       Configure::stringTimerAct,           Configure::exit_date_timeAct};

// Lives that came back in so many seconds, which are not enough for all that are missing.
void Regrow(const Lives& lives, float elapsed) {
  Configure& configure = *Configure::instance();
  float& timer = configure.*lives.timer;
  if (elapsed <= 0 || elapsed < timer) {
    timer -= std::max(0.0f, elapsed);
    return;
  }
  const int period = std::max(1, (configure.*lives.recovery)());
  const int past = static_cast<int>(elapsed - timer);
  configure.*lives.count += past / period + 1;
  const bool full = configure.*lives.count >= (configure.*lives.most)();
  timer = full ? 0 : static_cast<float>(period - past % period);
}

// Together, or a crash would let the same lives come back twice.
void Keep(const Lives& lives) {
  const Configure& configure = *Configure::instance();
  store().SetInt(lives.countKey, configure.*lives.count);
  store().SetFloat(lives.timerKey, configure.*lives.timer);
  store().SetText(lives.momentKey, configure.*lives.moment);
  store().Flush();
}

// All lives that came back until now.
void CatchUp(const Lives& lives) {
  Configure& configure = *Configure::instance();
  int& count = configure.*lives.count;
  float& timer = configure.*lives.timer;
  const auto period = static_cast<float>((configure.*lives.recovery)());
  const float elapsed = Advance(configure.*lives.moment);
  const int before = count, missing = (configure.*lives.most)() - count;
  if (!(timer > 0 && timer <= period)) timer = period;
  if (elapsed < period * static_cast<float>(missing)) {
    Regrow(lives, elapsed);
  } else {
    count += std::max(0, missing);
    timer = 0;
  }
  if (count == before) return;
  Keep(lives);
  GameData::current->SendOutput(EnumAll::OutputType::recovery, lives.item, count - before);
}

void ChangeLives(const Lives& lives, int change) {
  Configure& configure = *Configure::instance();
  int& count = configure.*lives.count;
  float& timer = configure.*lives.timer;
  if (change < 0) {
    CatchUp(lives);
    if (timer == 0) timer = static_cast<float>((configure.*lives.recovery)());
  }
  count = std::max(0, count + change);
  Keep(lives);
}

// --- What is unlimited for a time ---

// The store has the whole time and when it began. What is left is only worked out, never written: it is the
// player's again once a clock that was ahead is put right.
struct Unlimited {
  float ConfigureLives::* left;  // seconds
  std::string_view wholeKey, beganKey;
  bool GameData::* runs = nullptr;
};
constexpr Unlimited kUnlimitedLives = {&ConfigureLives::timerInfinite, Configure::stringTimerInfinite,
                                       Configure::exit_date_timeInfinite};
constexpr Unlimited kBeginOne = {&ConfigureLives::beginOneInfinite, Configure::stringBeginOneInfinite,
                                 Configure::exit_date_beginOneInfinite, &GameData::runTimerBeginOne};
constexpr Unlimited kBeginTwo = {&ConfigureLives::beginTwoInfinite, Configure::stringBeginTwoInfinite,
                                 Configure::exit_date_beginTwoInfinite, &GameData::runTimerBeginTwo};
constexpr Unlimited kBeginThree = {&ConfigureLives::beginThreeInfinite, Configure::stringBeginThreeInfinite,
                                   Configure::exit_date_beginThreeInfinite, &GameData::runTimerBeginThree};

Bygone LastOf(const Unlimited& unlimited) {
  return {{std::string(unlimited.beganKey), std::string(unlimited.wholeKey)}, {}};
}

// The last time seemed to be over when this one began. If it was not, since the clock was ahead, this one
// adds to it. What was over by a clock that was right stays over.
double LeftWithLast(const Unlimited& unlimited) {
  const TimeStamp began(unlimited.beganKey), lastBegan(Bygone::Of(unlimited.beganKey));
  if (lastBegan.IsToCome() && !began.IsToCome()) return 0;
  const float last = store().GetFloat(Bygone::Of(unlimited.wholeKey));
  const double lastAgo = lastBegan.SecondsAgo().value_or(last);
  const bool wasOver = lastAgo - began.SecondsAgo().value_or(0) >= last;
  return last == 0 || wasOver ? 0 : last + store().GetFloat(unlimited.wholeKey) - lastAgo;
}

// False: nothing is left.
bool CatchUp(const Unlimited& unlimited) {
  const TimeStamp began(unlimited.beganKey);
  const float whole = store().GetFloat(unlimited.wholeKey);
  if (whole > 0 && !began.SecondsAgo()) began.SetNow();  // only a damaged save has no moment for it
  float& left = (*Configure::instance()).*unlimited.left;
  left = static_cast<float>(std::ceil(std::max(began.Left(whole), LeftWithLast(unlimited))));
  if (unlimited.runs) (*GameData::current).*unlimited.runs = left > 0;
  return left > 0;
}

void Prolong(const Unlimited& unlimited, float seconds) {
  constexpr float kMost = 86400;
  const bool runs = CatchUp(unlimited);
  const float left = (*Configure::instance()).*unlimited.left;
  const float more = std::clamp(left + seconds, 0.0f, std::max(left, kMost)) - left;
  if (!runs) {
    LastOf(unlimited).Keep();
    TimeStamp(unlimited.beganKey).SetNow();
  }
  store().SetFloat(unlimited.wholeKey, (runs ? store().GetFloat(unlimited.wholeKey) : 0) + more);
  store().Flush();
  CatchUp(unlimited);
}

}  // namespace

// --- All items ---

void GameData::ItemsUpdate(ITEM_ID item, EnumAll::OutputType source, int change, float wait, int level,
                           bool report) {
  constexpr float kHour = 3600;
  constexpr float kMinute = 60;
  constexpr float kWaitForCoins = 10;
  if (report && change > 0) SendOutput(source, item, change, level);

  Configure& configure = *Configure::instance();
  configure.ReadLives();
  const float amount = static_cast<float>(change);
  switch (item) {
    case ITEM_ID::Gold:
      if (change <= 0) {
        SpendPlayerCoin(-change);
        break;
      }
      EarnPlayerCoin(change);
      EventSystem::PushDelayEvent(EventNameConfig::EVENT_UPDATE_MAPSENCE_COIN, wait);
      break;
    case ITEM_ID::Life:
      if (change < 0 && CatchUp(kUnlimitedLives)) return;
      ChangeLives(kLives, change);
      if (wait == kWaitForCoins) GoldAddWait = true;
      EventSystem::PushDelayEvent(EventNameConfig::EVENT_LIFEBAR_UPDATE, Value::List{change, wait});
      break;
    case ITEM_ID::LifeAct:
      ChangeLives(kLivesAct, change);
      break;
    case ITEM_ID::LifeInfinite1:
    case ITEM_ID::LifeInfinite2:
      Prolong(kUnlimitedLives, amount * kHour);
      break;
    case ITEM_ID::LifeInfinite3:
      Prolong(kUnlimitedLives, amount * kMinute);
      break;
    case ITEM_ID::Item7_limit:
      Prolong(kBeginOne, amount * kMinute);
      break;
    case ITEM_ID::Item8_limit:
      Prolong(kBeginTwo, amount * kMinute);
      break;
    case ITEM_ID::Item9_limit:
      Prolong(kBeginThree, amount * kMinute);
      break;
    case ITEM_ID::puzzle_universal:
    case ITEM_ID::puzzle_integral:
      SaveUniversalCard(change);
      break;
    case ITEM_ID::festival_collect:
      SaveFestivalCollect(GetFestivalCollect() + change);
      break;
    default:
      if (const Booster* booster = BoosterOf(item)) {
        const int held = GetBooster(booster->count, booster->mended);
        if (change == -1 && held < 1) break;
        if (item == ITEM_ID::Item4 && isTwenty_EightFree && change < 0) return;
        SaveBooster(booster->count, held + change);
      }
  }
  EventSystem::PushDelayEvent(EventNameConfig::EVENT_UPDATE_MAPSENCE_ITEM);
}

// The settings window lists these; the oven is not among them.
int GameData::GetItemNum(ITEM_ID item) const {
  const Booster* booster = BoosterOf(item);
  return booster && item != ITEM_ID::Item6 ? this->*booster->count : 0;
}

// --- Coins ---

void GameData::EarnPlayerCoin(int amount) {
  constexpr int kIncredible = 500001;
  SavePlayerCoin(amount < kIncredible ? playerCoin + amount : playerCoin);
}

void GameData::SavePlayerCoin(int count) {
  constexpr int kMost = 1000000;
  Save(&GameData::playerCoin, count > kMost ? kMost - 1 : count);
}

void GameData::SpendPlayerCoin(int amount) {
  constexpr int kSpendCoins = 16;  // the task that counts them
  SavePlayerCoin(playerCoin - amount);
  Incoming::LandAll(ITEM_ID::Gold);
  AddTasksNumList(kSpendCoins, amount);
  AddTasksWithQuit();  // saved with the purse
  EventSystem::PushDelayEvent(EventNameConfig::EVENT_UPDATE_TASK);
  EventSystem::PushDelayEvent(EventNameConfig::EVENT_UPDATE_MAPSENCE_COIN, 0);
}

// --- Boosters of a running level ---

int GameData::GetSingleBreaker() { return GetBooster(&GameData::singleBreaker); }
int GameData::GetRowBreaker() { return GetBooster(&GameData::rowBreaker); }
int GameData::GetColumnBreaker() { return GetBooster(&GameData::columnBreaker); }
int GameData::GetRainbowBreaker() { return GetBooster(&GameData::rainbowBreaker); }
int GameData::GetOvenBreaker() { return GetBooster(&GameData::ovenBreaker); }
int GameData::GetFiveMoves() { return GetBooster(&GameData::fiveMoves, 0); }
void GameData::SaveSingleBreaker(int number) { SaveBooster(&GameData::singleBreaker, number); }
void GameData::SaveRowBreaker(int number) { SaveBooster(&GameData::rowBreaker, number); }
void GameData::SaveColumnBreaker(int number) { SaveBooster(&GameData::columnBreaker, number); }
void GameData::SaveRainbowBreaker(int number) { SaveBooster(&GameData::rainbowBreaker, number); }
void GameData::SaveOvenBreaker(int number) { SaveBooster(&GameData::ovenBreaker, number); }
void GameData::SaveFiveMoves(int number) { SaveBooster(&GameData::fiveMoves, number); }

// --- Lives and boosters that come or go with time ---

void GameData::CatchUpLives() {
  Configure::instance()->ReadLives();
  CheckRecoveryTime();
  CheckRecoveryTimeAct();
  for (const Unlimited& unlimited : {kUnlimitedLives, kBeginOne, kBeginTwo, kBeginThree}) CatchUp(unlimited);
}

void GameData::SaveLives() {
  CatchUpLives();
  Keep(kLives);
  Keep(kLivesAct);
}

void GameData::CheckRecoveryTime() { CatchUp(kLives); }
void GameData::CheckRecoveryTimeAct() { CatchUp(kLivesAct); }

// --- Neither the game nor a tool calls these ---

void GameData::CalculateTimer(float elapsed) { Regrow(kLives, elapsed); }

void GameData::CalculateTimerAct(float elapsed) { Regrow(kLivesAct, elapsed); }

void GameData::CalculateBeginOneInfinite(float seconds) { Prolong(kBeginOne, -seconds); }
void GameData::CalculateBeginTwoInfinite(float seconds) { Prolong(kBeginTwo, -seconds); }
void GameData::CalculateBeginThreeInfinite(float seconds) { Prolong(kBeginThree, -seconds); }

bool GameData::CheckRecoveryBeginOneInfinite() { return CatchUp(kBeginOne); }
bool GameData::CheckRecoveryBeginTwoInfinite() { return CatchUp(kBeginTwo); }
bool GameData::CheckRecoveryBeginThreeInfinite() { return CatchUp(kBeginThree); }
