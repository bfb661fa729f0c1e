#include <gtest/gtest.h>

#include "core/tables/ActivityRow.h"
#include "core/tables/JsonLoader.h"
#include "engine/device/WallClock.h"
#include "events/schedule/ActivityControl.h"
#include "map/Traveller.h"
#include "state/config/ActivityManager.h"
#include "support/Log.h"

using engine::DateTime;
using engine::TimeSpan;

namespace {

constexpr int kDay = 86400;

// On a Wednesday at noon, with no events but those of the test.
struct Planner : Traveller {
  explicit Planner(int opened) : Traveller(opened) {
    engine::wallClock().Fix({2027, 3, 3, 12});
    tables.ActivityList.clear();
  }
  void Wait(double days) { engine::wallClock().Pass(TimeSpan::Days(days)); }

  // Its one tier needs two points.
  void AddSeason() {
    settings.s5_ab_season = 1;
    for (const auto& [id, days] : {std::pair{1001, 3}, {1003, 1}})
      tables.ActivityList.push_back({id, "3", "", "", "0", days * kDay, "", "seasonT", "", 35, 0});
    tables.ActivityInfoList["seasonT"][0] = {"seasonT", 0, 0, 2, 2, 0, 0, "9#10", "9#50"};
  }

  JsonLoader& tables = *JsonLoader::instance();
};

}  // namespace

TEST(Schedule, ARunLastsItsDaysAndRestsBeforeTheNext) {
  Planner p(30);
  ActivityFromCloud& run = p.settings.GetFAct("puzzlebuff");
  run = {.level = 30, .start = "2027/03/01", .end = "2027/03/12", .duration = 3, .interval = 2};
  const auto open = [&] { return p.player.IsActivityOpen("puzzlebuff"); };
  EXPECT_FALSE(open());
  p.player.SaveOpendedLevel(31);
  for (const auto& [days, left] :
       {std::pair{0., 3.}, {2.5, .5}, {.5, 0}, {1.5, 0}, {.5, 3}, {2, 1}, {9, 0}, {9, 0}}) {
    p.Wait(days);
    EXPECT_EQ(open() ? run.runTime : 0, left * kDay) << engine::wallClock().Local().Text();
  }

  run = {.level = 1, .start = "2027/03/01", .duration = 3};
  EXPECT_FALSE(open()) << "a window without an end";
  run = {.level = 1};
  EXPECT_TRUE(open() && p.player.IsOpenJustLevel("puzzlebuff"));
  run = {.level = 1, .end = "2030/01/01", .duration = 3, .interval = 1, .open = "noon", .durationLocal = 3};
  EXPECT_FALSE(open()) << "a damaged run ends";
  EXPECT_EQ(support::TakeErrors().size(), 1u);
  p.Wait(1);
  EXPECT_TRUE(open());
}

TEST(Schedule, TimesAreTold) {
  Planner p(1);
  for (const auto& [seconds, text] :
       {std::pair{59, "00:59"}, {307, "05:07"}, {3600, "01:00 h"}, {kDay - 1, "23:59 h"}, {kDay, "2 days"}})
    EXPECT_EQ(GameData::ChangeTimeToString(seconds), text);
  for (const auto& [days, left] : {std::pair{"1|3|5", 2.5}, {"2|3", 0.5}, {"5|6|7", 0.}, {"3", 0.}})
    EXPECT_EQ(ActivityManager::GetActivityTimeByWeek(0, days), left * kDay) << days;
}

TEST(Schedule, RowsThatNoEventCouldRunOnAreRefused) {
  const Row sound = {501,          "1", "",   "",  "2027/01/01", "2028/01/01", "",
                     "pirateboss", "",  "40", "0", "5",          "0.1"};
  EXPECT_NO_THROW(ActivityRow::Check(sound));
  for (const auto& [cell, text] :
       {std::pair{1, "3"}, {1, "4"}, {4, "spring"}, {5, "never"}, {9, "ten"}, {11, "x"}, {12, "1.5"}}) {
    Row row = sound;
    row[cell] = text;
    EXPECT_ANY_THROW(ActivityRow::Check(row)) << cell << " " << text;
  }
}

TEST(Schedule, ASeasonStaysUntilItsRewardsAreTakenAndThenComesAgain) {
  Planner p(34);
  p.AddSeason();
  ActivityManager::instance()->Init();
  EXPECT_FALSE(p.player.ActivityIsOpen(1001));
  EXPECT_FALSE(p.player.SeasonTimeOver) << "what never began cannot end";

  p.player.SaveOpendedLevel(35);
  p.Arrive();
  ASSERT_TRUE(p.Sees("SeasonBtn"));
  EXPECT_TRUE(p.player.updateDropItemNum(35, 1, 1, false));
  EXPECT_EQ(p.player.GetCollectItemNumByType(2), 2);
  p.Wait(2);
  p.Arrive();
  EXPECT_FALSE(p.player.SeasonTimeOver) << "that another one is shorter ends nothing";
  p.Wait(2);
  p.world.Run(1.1);
  EXPECT_TRUE(p.Sees("SeasonBtn") && p.player.SeasonTimeOver && p.player.ActivityIsOpen(1001));
  EXPECT_FALSE(p.player.updateDropItemNum(36, 1, 0, false));

  engine::store().SetInt("seasonT-0-1", 1);
  p.Arrive();
  EXPECT_FALSE(p.Sees("SeasonBtn"));
  p.Arrive();
  ASSERT_TRUE(p.Sees("SeasonBtn"));
  EXPECT_EQ(p.player.GetCollectItemNumByType(2) + engine::store().GetInt("seasonT-0-1"), 0);
  EXPECT_NEAR(p.Map().SeasonBtn->Get<ActivityControl>()->timeLeft, 3 * kDay, 2);

  p.Wait(3);
  p.world.Run(1.1);
  EXPECT_FALSE(p.Sees("SeasonBtn")) << "with nothing to give it goes at once";
}

TEST(Schedule, TheSnailsButtonComesAndGoesWithItsRace) {
  Planner p(70);
  p.tables.ActivityList.push_back({101, "1", "", "", "2027/03/01", "2027/03/05", "", "dragon", "", 70, 0});
  p.tables.ActivityList.push_back({102, "1", "", "", "2027/03/08", "2027/03/12", "", "dragon", "", 70, 0});
  p.Arrive();
  EXPECT_TRUE(p.Sees("DragonBtn"));
  p.Wait(2);
  p.world.Run(1.1);
  EXPECT_FALSE(p.Sees("DragonBtn"));
  p.Wait(3);
  p.Arrive();
  EXPECT_TRUE(p.Sees("DragonBtn"));
  EXPECT_EQ(engine::store().GetInt(Configure::is_curopen_dragon), 102);
}

TEST(Schedule, TheFishingWeekTurnsOnMondayAndNotAtNewYear) {
  Planner p(50);
  const auto roundOn = [&](DateTime day) {
    engine::store().SetInt("Get_Geocaching_Now", 2);
    engine::wallClock().Fix(day);
    ActivityManager::CheckResetData();
    return engine::store().GetInt("Get_Geocaching_Now");
  };
  roundOn({2027, 12, 31});
  EXPECT_EQ(roundOn({2028, 1, 2, 23}), 2);
  EXPECT_EQ(roundOn({2028, 1, 3}), 0);
  EXPECT_EQ(roundOn({2028, 1, 2}), 2) << "backwards is no new week";
}

TEST(Drops, ARuleHoldsForItsLevelsAndStopsAtItsMost) {
  Planner p(50);
  p.tables.LevelDropList = {{1, 1, "", 10, 20, 50, 0, 100, 5, 6, 7, 12},
                            {2, 1, "", 1, 0, 0, 0, 0, 1, 1, 1, 9}};
  const auto dropped = [&](int level, int kind) {
    return p.player.updateDropItemNum(level, 1, kind, false) ? p.player.DropNum : 0;
  };
  EXPECT_TRUE(p.player.updateDropItemNum(10, 1, 0, true));
  EXPECT_EQ(dropped(21, 0), 0);
  EXPECT_EQ(dropped(21, 3), 5);
  EXPECT_EQ(dropped(50, 1), 6);
  EXPECT_EQ(dropped(20, 2), 1);
  EXPECT_EQ(dropped(20, 0), 0);
  EXPECT_EQ(engine::store().GetInt(Configure::collect01), 12);
}
