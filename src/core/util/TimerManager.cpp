#include "core/util/TimerManager.h"

#include <tuple>

#include "engine/World.h"
#include "engine/base/Text.h"
#include "engine/device/WallClock.h"
#include "engine/files/Store.h"
#include "engine/scene/Clock.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

using engine::DateTime;

namespace {

void Keep(std::string_view key, DateTime moment) {
  engine::store().SetText(key, std::to_string(moment.Ticks()));
  engine::store().Flush();
}

// Long enough ago for everything to be there again.
DateTime LongAgo() { return engine::wallClock().Local().AddDays(-7); }

// When it was last taken. What is stored and no moment counts as never.
DateTime LastTaken(std::string_view key) {
  const std::int64_t ticks = engine::ToLong(engine::store().GetText(key));
  const DateTime moment = DateTime::FromTicks(ticks);
  if (ticks > 0 && moment.Ticks() == ticks) return moment;
  Keep(key, LongAgo());
  return LongAgo();
}

DateTime NextTime(std::string_view key, int hours, int minutes, int seconds) {
  return LastTaken(key).AddHours(hours).AddMinutes(minutes).AddSeconds(seconds);
}

// Hours, minutes and seconds; whole days are dropped.
std::tuple<int, int, int> TimeTo(DateTime moment) {
  const auto seconds = static_cast<std::int64_t>((moment - engine::wallClock().Local()).TotalSeconds());
  return {seconds / 3600 % 24, seconds / 60 % 60, seconds % 60};
}

}  // namespace

Ref<TimerManager> TimerManager::instance() {
  if (current) return current;
  SceneObject& object = SceneObject::Make("TimerManager");
  object.KeepAcrossScenes();
  TimerManager& made = object.Add<TimerManager>();
  current = &made;
  made.Init();
  return current;
}

void TimerManager::Init() {
  SetNextFreeTime_LuckySpin();
  UpdateFreeTurnTimer_LuckySpin();
  SetNextFreeTime_FreeGift();
  UpdateFreeTurnTimer_FreeGift();
  SetNextFreeTime_Appopen();
  UpdateFreeTurnTimer_Appopen();
}

void TimerManager::Update() {
  if (RefreshTime <= 1) {
    RefreshTime += engine::clock().Delta();
    return;
  }
  RefreshTime = 0;
  UpdateFreeTurnTimer_LuckySpin();
  UpdateFreeTurnTimer_FreeGift();
  UpdateFreeTurnTimer_Appopen();
  UpdateAnotherDay_Check();
}

void TimerManager::UpdateAnotherDay_Check() { Configure::instance()->AnotherDayCheck(Configure::Today()); }

// --- The lucky wheel ---

void TimerManager::SetNextFreeTime_LuckySpin() {
  const int wait = Configure::instance()->lucky_time;
  const bool inMinutes = wait > 119;
  if (inMinutes) TimerMaxMinutes_LuckySpin = wait / 60;
  TimerMaxSeconds_LuckySpin = inMinutes ? wait % 60 : wait;

  TimerRemainingHours_LuckySpin = TimerMaxHours_LuckySpin;
  TimerRemainingMinutes_LuckySpin = TimerMaxMinutes_LuckySpin;
  TimerRemainingSeconds_LuckySpin = TimerMaxSeconds_LuckySpin;
  NextFreeTurnTime_LuckySpin = NextTime(LUCKY_SPIN_TIME, TimerMaxHours_LuckySpin, TimerMaxMinutes_LuckySpin,
                                        TimerMaxSeconds_LuckySpin);
}

void TimerManager::UpdateFreeTurnTimer_LuckySpin() {
  std::tie(TimerRemainingHours_LuckySpin, TimerRemainingMinutes_LuckySpin, TimerRemainingSeconds_LuckySpin) =
      TimeTo(NextFreeTurnTime_LuckySpin);
}

void TimerManager::UpdateFreeTime_LuckySpin() {
  Keep(LUCKY_SPIN_TIME, engine::wallClock().Local());
  SetNextFreeTime_LuckySpin();
}

// --- The free gift ---

void TimerManager::SetNextFreeTime_FreeGift() {
  FreeGift_timerRemainingHours = FreeGift_timerMaxHours;
  FreeGift_timerRemainingMinutes = FreeGift_timerMaxMinutes;
  FreeGift_timerRemainingSeconds = FreeGift_timerMaxSeconds;
  _nextFreeTurnTime = NextTime(LAST_FREE_TURN_TIME_NAME, FreeGift_timerMaxHours, FreeGift_timerMaxMinutes,
                               FreeGift_timerMaxSeconds);
}

void TimerManager::UpdateFreeTurnTimer_FreeGift() {
  std::tie(FreeGift_timerRemainingHours, FreeGift_timerRemainingMinutes, FreeGift_timerRemainingSeconds) =
      TimeTo(_nextFreeTurnTime);
}

// --- The advert on the way back to a level ---

void TimerManager::SetNextFreeTime_Appopen() {
  TimerMaxMinutes_Appopen = Configure::instance()->s5_ads_appopentime;
  TimerRemainingHours_Appopen = TimerMaxHours_Appopen;
  TimerRemainingMinutes_Appopen = TimerMaxMinutes_Appopen;
  TimerRemainingSeconds_Appopen = TimerMaxSeconds_Appopen;
  NextFreeTurnTime_Appopen =
      NextTime(LAST_APPOPEN_ADS, TimerMaxHours_Appopen, TimerMaxMinutes_Appopen, TimerMaxSeconds_Appopen);
}

void TimerManager::UpdateFreeTurnTimer_Appopen() {
  std::tie(TimerRemainingHours_Appopen, TimerRemainingMinutes_Appopen, TimerRemainingSeconds_Appopen) =
      TimeTo(NextFreeTurnTime_Appopen);
}

void TimerManager::UpdateFreeTime_Appopen() {
  Keep(LAST_APPOPEN_ADS, engine::wallClock().Local());
  SetNextFreeTime_Appopen();
}

bool TimerManager::IsAppopenTimeCD() const {
  constexpr int kFirstLevel = 30;
  return TimerRemainingHours_Appopen > 0 || TimerRemainingMinutes_Appopen > 0 ||
         TimerRemainingSeconds_Appopen > 0 || GameData::instance()->openedLevel < kFirstLevel;
}

// --- Neither the game nor a tool calls these ---

void TimerManager::CleanTime_LuckySpin() {
  Keep(LUCKY_SPIN_TIME, LongAgo());
  SetNextFreeTime_LuckySpin();
}

bool TimerManager::IsFreeGiftTimeCD() const {
  return FreeGift_timerRemainingHours > 0 || FreeGift_timerRemainingMinutes > 0 ||
         FreeGift_timerRemainingSeconds > 0;
}
