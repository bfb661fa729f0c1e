/*
 * Turns the stored moments of three waits into hours, minutes and seconds that others can read.
 * For each wait, SetNextFreeTime fills in the whole time, UpdateFreeTurnTimer replaces it with
 * what is really left, and UpdateFreeTime stamps the present moment and starts over. The remaining
 * fields are only a copy, refreshed by Update at intervals; the stamps in the store are what
 * counts.
 */
#include "core/util/TimerManager.h"

#include <tuple>

#include "core/util/TimeStamp.h"
#include "engine/World.h"
#include "engine/scene/Clock.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

namespace {

// Hours, minutes and seconds.
std::tuple<int, int, int> Wait(std::string_view key, int hours, int minutes, int seconds) {
  // The fraction is cut off, so less than a second left already counts as 0. 3725 seconds become
  // 1, 2 and 5; a key without a usable moment gives zeros, so the thing is there at once.
  const int left = static_cast<int>(TimeStamp(key).Left(3600.0 * hours + 60 * minutes + seconds));
  return {left / 3600, left / 60 % 60, left % 60};
}

}  // namespace

Ref<TimerManager> TimerManager::instance() {
  if (current) return current;
  SceneObject& object = SceneObject::Make("TimerManager");
  object.KeepAcrossScenes();
  TimerManager& made = object.Add<TimerManager>();
  // Set before Init, so that a call of instance() from inside it would find this object and not
  // make a second one.
  current = &made;
  made.Init();
  return current;
}

void TimerManager::Init() {
  // The whole time comes first, since it loads the lengths from Configure with which the next call
  // measures; that call then overwrites the remaining time with the true one.
  SetNextFreeTime_LuckySpin();
  UpdateFreeTurnTimer_LuckySpin();
  SetNextFreeTime_FreeGift();
  UpdateFreeTurnTimer_FreeGift();
  SetNextFreeTime_Appopen();
  UpdateFreeTurnTimer_Appopen();
}

void TimerManager::Update() {
  // Frame times add up until they pass 1, and the frame after that refreshes. RefreshTime starts
  // at 1, so the first refresh does not wait that long.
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
  // The setting is in seconds. 119 stays 119 seconds, 150 becomes 2 minutes and 30 seconds, and
  // 7200 becomes 120 minutes, which Wait later shows as 2 hours.
  const bool inMinutes = wait > 119;
  if (inMinutes) TimerMaxMinutes_LuckySpin = wait / 60;
  TimerMaxSeconds_LuckySpin = inMinutes ? wait % 60 : wait;

  TimerRemainingHours_LuckySpin = TimerMaxHours_LuckySpin;
  TimerRemainingMinutes_LuckySpin = TimerMaxMinutes_LuckySpin;
  TimerRemainingSeconds_LuckySpin = TimerMaxSeconds_LuckySpin;
}

void TimerManager::UpdateFreeTurnTimer_LuckySpin() {
  std::tie(TimerRemainingHours_LuckySpin, TimerRemainingMinutes_LuckySpin, TimerRemainingSeconds_LuckySpin) =
      Wait(LUCKY_SPIN_TIME, TimerMaxHours_LuckySpin, TimerMaxMinutes_LuckySpin, TimerMaxSeconds_LuckySpin);
}

void TimerManager::UpdateFreeTime_LuckySpin() {
  TimeStamp(LUCKY_SPIN_TIME).SetNow();
  // Shows the whole wait at once; otherwise the fields would still say that the turn is free until
  // the next refresh.
  SetNextFreeTime_LuckySpin();
}

// --- The free gift ---

void TimerManager::SetNextFreeTime_FreeGift() {
  FreeGift_timerRemainingHours = FreeGift_timerMaxHours;
  FreeGift_timerRemainingMinutes = FreeGift_timerMaxMinutes;
  FreeGift_timerRemainingSeconds = FreeGift_timerMaxSeconds;
}

void TimerManager::UpdateFreeTime_FreeGift() {
  TimeStamp(LAST_FREE_TURN_TIME_NAME).SetNow();
  SetNextFreeTime_FreeGift();
}

void TimerManager::UpdateFreeTurnTimer_FreeGift() {
  std::tie(FreeGift_timerRemainingHours, FreeGift_timerRemainingMinutes, FreeGift_timerRemainingSeconds) =
      Wait(LAST_FREE_TURN_TIME_NAME, FreeGift_timerMaxHours, FreeGift_timerMaxMinutes,
           FreeGift_timerMaxSeconds);
}

// --- The advert on the way back to a level ---

void TimerManager::SetNextFreeTime_Appopen() {
  // This setting is in minutes, unlike lucky_time, and replaces the default of 5.
  TimerMaxMinutes_Appopen = Configure::instance()->s5_ads_appopentime;
  TimerRemainingHours_Appopen = TimerMaxHours_Appopen;
  TimerRemainingMinutes_Appopen = TimerMaxMinutes_Appopen;
  TimerRemainingSeconds_Appopen = TimerMaxSeconds_Appopen;
}

void TimerManager::UpdateFreeTurnTimer_Appopen() {
  std::tie(TimerRemainingHours_Appopen, TimerRemainingMinutes_Appopen, TimerRemainingSeconds_Appopen) =
      Wait(LAST_APPOPEN_ADS, TimerMaxHours_Appopen, TimerMaxMinutes_Appopen, TimerMaxSeconds_Appopen);
}

void TimerManager::UpdateFreeTime_Appopen() {
  TimeStamp(LAST_APPOPEN_ADS).SetNow();
  SetNextFreeTime_Appopen();
}

bool TimerManager::IsAppopenTimeCD() const {
  constexpr int kFirstLevel = 30;
  // Reads the copied fields, not the store. Below level 30 the answer is true whatever the time;
  // at 30 the time alone decides.
  return TimerRemainingHours_Appopen > 0 || TimerRemainingMinutes_Appopen > 0 ||
         TimerRemainingSeconds_Appopen > 0 || GameData::instance()->openedLevel < kFirstLevel;
}

// --- Neither the game nor a tool calls these ---

void TimerManager::CleanTime_LuckySpin() {
  TimeStamp(LUCKY_SPIN_TIME).Clear();
  SetNextFreeTime_LuckySpin();
}

bool TimerManager::IsFreeGiftTimeCD() const {
  return FreeGift_timerRemainingHours > 0 || FreeGift_timerRemainingMinutes > 0 ||
         FreeGift_timerRemainingSeconds > 0;
}
