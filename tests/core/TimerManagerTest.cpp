#include <gtest/gtest.h>

#include "core/util/TimerManager.h"
#include "engine/World.h"
#include "engine/device/WallClock.h"
#include "engine/files/PrivateFolder.h"
#include "engine/files/Store.h"
#include "state/Templates.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"
#include "support/Log.h"

using engine::DateTime;
using engine::TimeSpan;

TEST(TimerManager, TheFreeGiftComesBackAfterTenMinutes) {
  const engine::PrivateFolder folder;
  const DateTime taken(2026, 3, 5, 10, 0, 0);
  const struct {
    std::string stored;
    int secondsLater;
    bool waits;
  } starts[] = {
      {std::to_string(taken.Ticks()), 0, true},
      {"", 599, true},
      {"", 600, false},
      {"soon", 0, false},
      {"-5", 0, false},
      {"9000000000000000000", 0, false},
  };
  for (const auto& start : starts) {
    engine::World world({.dataFolder = folder.Path().string(), .templates = AddStateTemplates});
    engine::wallClock().Fix(taken.AddSeconds(start.secondsLater));
    if (!start.stored.empty()) engine::store().SetText(TimerManager::LAST_FREE_TURN_TIME_NAME, start.stored);
    EXPECT_EQ(TimerManager::instance()->IsFreeGiftTimeCD(), start.waits)
        << start.stored << start.secondsLater;
    const bool isDamaged = start.stored.size() > 0 && !start.waits;
    EXPECT_EQ(support::TakeErrors().size(), isDamaged ? 1u : 0u) << start.stored;
    world.Quit();
  }
}

TEST(TimerManager, CountsDownOnceASecond) {
  engine::World world({.templates = AddStateTemplates});
  engine::wallClock().Fix({2026, 3, 5, 23, 59, 0});
  TimerManager& timers = *TimerManager::instance();
  EXPECT_FALSE(timers.IsFreeGiftTimeCD());
  EXPECT_TRUE(timers.IsAppopenTimeCD());  // not before level 30
  GameData::instance()->SaveOpendedLevel(30);
  EXPECT_FALSE(timers.IsAppopenTimeCD());

  timers.UpdateFreeTime_LuckySpin();
  EXPECT_EQ(timers.TimerRemainingMinutes_LuckySpin, 5);
  engine::wallClock().Pass(TimeSpan::Seconds(61));
  world.Run(1.2);
  EXPECT_EQ(timers.TimerRemainingMinutes_LuckySpin, 3);
  EXPECT_NEAR(timers.TimerRemainingSeconds_LuckySpin, 58, 1);
  EXPECT_EQ(Configure::instance()->AnotherDay, "36");  // a new day began meanwhile

  // A short wait keeps the minutes of the last one.
  Configure::instance()->lucky_time = 119;
  timers.UpdateFreeTime_LuckySpin();
  EXPECT_EQ(timers.TimerRemainingMinutes_LuckySpin, 5);
  EXPECT_EQ(timers.TimerRemainingSeconds_LuckySpin, 119);
  timers.CleanTime_LuckySpin();
  timers.UpdateFreeTurnTimer_LuckySpin();
  EXPECT_LE(timers.TimerRemainingMinutes_LuckySpin, 0);
}
