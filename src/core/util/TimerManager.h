#pragma once

#include "engine/Engine.h"

// Things that come back after a while: the free turn of the lucky wheel, the free gift, and the advert on the
// way back to a level. Also notices when a new day begins.
class TimerManager : public Component {
 public:
  static Ref<TimerManager> instance();
  static inline Current<TimerManager> current;

  // In the store: when each one was last taken.
  static constexpr std::string_view LUCKY_SPIN_TIME = "LUCKY_SPIN_TIME";
  static constexpr std::string_view LAST_FREE_TURN_TIME_NAME = "LastFreeGiftTimeTicks";
  static constexpr std::string_view LAST_APPOPEN_ADS = "LAST_APPOPEN_ADS";

  // The time until it is there again, and how long it takes in all.
  int TimerRemainingHours_LuckySpin = 0;
  int TimerRemainingMinutes_LuckySpin = 0;
  int TimerRemainingSeconds_LuckySpin = 0;
  int TimerMaxHours_LuckySpin = 0;
  int TimerMaxMinutes_LuckySpin = 0;
  int TimerMaxSeconds_LuckySpin = 0;

  int FreeGift_timerRemainingHours = 0;
  int FreeGift_timerRemainingMinutes = 0;
  int FreeGift_timerRemainingSeconds = 0;
  int FreeGift_timerMaxHours = 0;
  int FreeGift_timerMaxMinutes = 10;
  int FreeGift_timerMaxSeconds = 0;

  int TimerRemainingHours_Appopen = 0;
  int TimerRemainingMinutes_Appopen = 0;
  int TimerRemainingSeconds_Appopen = 0;
  int TimerMaxHours_Appopen = 0;
  int TimerMaxMinutes_Appopen = 5;
  int TimerMaxSeconds_Appopen = 0;

  void Init();

  void SetNextFreeTime_LuckySpin();  // the whole time, until the next look at the clock
  void UpdateFreeTurnTimer_LuckySpin();
  void UpdateFreeTime_LuckySpin();  // it was taken now

  void SetNextFreeTime_FreeGift();
  void UpdateFreeTurnTimer_FreeGift();
  void UpdateFreeTime_FreeGift();
  int GetFreeGiftHours() const { return FreeGift_timerRemainingHours; }
  int GetFreeGiftMinutes() const { return FreeGift_timerRemainingMinutes; }
  int GetFreeGiftSeconds() const { return FreeGift_timerRemainingSeconds; }

  void SetNextFreeTime_Appopen();
  void UpdateFreeTurnTimer_Appopen();
  void UpdateFreeTime_Appopen();
  bool IsAppopenTimeCD() const;

  void UpdateAnotherDay_Check();

 protected:
  void Update() override;

 private:
  float RefreshTime = 1;

 public:
  // --- Neither the game nor a tool calls these ---
  void CleanTime_LuckySpin();     // it is there at once
  bool IsFreeGiftTimeCD() const;  // not there yet
};
