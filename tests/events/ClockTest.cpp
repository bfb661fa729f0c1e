#include <fmt/format.h>
#include <gtest/gtest.h>

#include "Sitting.h"
#include "core/tables/ActivityRow.h"
#include "core/tables/JsonLoader.h"
#include "core/tables/Tier.h"
#include "core/util/TimeStamp.h"
#include "core/util/TimerManager.h"
#include "core/windows/PopupOpener.h"
#include "engine/World.h"
#include "engine/files/Store.h"
#include "events/daily/SevenDays.h"
#include "events/fishing/GeocachingData.h"
#include "events/snail/SnailRacingData.h"
#include "events/tasks/TaskManager.h"
#include "events/volcano/VolcanoData.h"
#include "play/GameManager.h"
#include "shop/spin/LuckySpins.h"
#include "shop/videos/FreeGifts.h"
#include "shop/videos/GoldCoinTips.h"
#include "state/config/ActivityManager.h"
#include "state/save/SavedFields.h"
#include "support/Mode.h"

namespace {

using engine::DateTime;
using engine::store;
using engine::TimeSpan;
using EnumAll::ITEM_ID;

constexpr double kMinute = 60, kHour = 3600, kDay = 86400, kYear = 365 * kDay;
const DateTime kNoon(2027, 3, 3, 12);

GameData& Player() { return Sitting::Player(); }
Configure& Settings() { return Sitting::Settings(); }
void Grant(ITEM_ID item, int count) { Player().ItemsUpdate(item, EnumAll::OutputType::none, count); }

double Left(float ConfigureLives::* timer) {
  Player().CatchUpLives();
  return Settings().*timer;
}

double LeftOfRun(std::string_view system) {
  ActivityFromCloud& run = Settings().GetFAct(system);
  run.level = 1;
  run.start = "2027/01/01";
  run.end = "2029/01/01";
  run.duration = run.interval = 5;
  return Player().IsActivityOpen(system) ? run.runTime : 0;
}

double LeftOfRace(VolcanoData::State state) {
  VolcanoData& race = *VolcanoData::Instance();
  race.SetLastTime();
  return race.ActivityState == state ? race.lastTime : 0;
}

// Everything that rests or runs for a time.
const struct Timed {
  const char* name;
  double whole;
  std::function<void()> begin;
  std::function<double()> left;
  bool mayEndEarly = false;  // the player would rather have it over
  bool afterwards = false;   // after one of the others
} kTimed[] = {
    {"the next life", kHour / 2, [] { Grant(ITEM_ID::Life, -1); },
     [] { return Left(&ConfigureLives::timer); }, true},
    {"unlimited lives", 2 * kHour, [] { Grant(ITEM_ID::LifeInfinite1, 2); },
     [] { return Left(&ConfigureLives::timerInfinite); }},
    {"a start booster", kHour, [] { Grant(ITEM_ID::Item7_limit, 60); },
     [] { return Left(&ConfigureLives::beginOneInfinite); }},
    {"the free gift", 10 * kMinute, [] { TimerManager::instance()->UpdateFreeTime_FreeGift(); },
     [] { return double(FreeGifts::SecondsLeft()); }, true},
    {"the wheel's video", 5 * kMinute, [] { LuckySpins::StartCoolDown(); },
     [] { return double(LuckySpins::CoolDown()); }, true},
    {"the gift that is sold for a time", 3 * kDay,
     [] { TimeStamp(Configure::string_start_limited_time_gift).SetNow(); },
     [] { return Player().LimitedTimeGiftSecondsLeft(); }},
    {"the pond", 2 * kMinute, [] { Settings().geocachingData->ClaimStage(); },
     [] { return Settings().geocachingData->GeocachingTime(); }, true},
    {"the piggy bank", 5 * kDay, [] { LeftOfRun("pig"); }, [] { return LeftOfRun("pig"); }},
    {"the piggy bank's rest", 5 * kDay,
     [] {
       LeftOfRun("pig");
       Player().CleanActTime("pig");
     },
     [] {
       const bool open = LeftOfRun("pig") > 0;
       std::string last = Settings().GetFAct("pig").last;
       return open ? 0 : 5 * kDay - TimeStamp::SecondsSince(last).value_or(5 * kDay);
     },
     true, true},
    {"the volcano race", kDay, [] { VolcanoData::Instance()->Join(); },
     [] { return LeftOfRace(VolcanoData::Running); }},
    {"the volcano after a loss", kHour / 2,
     [] {
       VolcanoData::Instance()->Join();
       VolcanoData::Instance()->LoseLevel();
     },
     [] { return LeftOfRace(VolcanoData::CoolingDown); }, true, true},
    {"the season", 28 * kDay, [] { Player().SaveSeasonOpenTime(); },
     [] {
       const ActivityRow season(*Player().GetActivityInfo(GameData::FirstSeason));
       const bool runs = GameData::IsInSeasonTime(season.start, season.end);
       return runs ? season.SecondsLeft() : 0;
     }},
};

// A minute after the beginning somebody looks, and a minute later the clock is right.
const struct Change {
  const char* name;
  double aheadFirst = 0, aheadMeanwhile = 0, aheadThen = 0;  // of the true time, in seconds
  int zoneFirst = 0, zoneThen = 0;
} kChanges[] = {
    {"nothing"},
    {"summer time begins", 0, 0, 0, 1, 2},
    {"summer time ends", 0, 0, 0, 2, 1},
    {"a flight to the east", 0, 0, 0, -5, 9},
    {"a flight to the west", 0, 0, 0, 9, -5},
    {"ahead for one look", 0, kYear, 0},
    {"ahead at first", kYear, kYear, 0},
    {"behind for one look", 0, -40 * kYear, 0},
    {"put back for good", 0, -kDay, -kDay},
};

// What was bought isn't lost, and nothing takes longer than its full time.
TEST(Clock, NoChangeOfItShortensOrLengthensWhatRunsForATime) {
  for (const Change& change : kChanges) {
    for (const int round : {0, 1, 2, 3}) {
      const bool restarts = round % 2 == 1, afterwards = round >= 2;
      const engine::PrivateFolder folder;
      std::optional<Sitting> game;
      std::map<std::string, double> left;
      const auto lookAt = [&](double passed, double ahead, int zone, const auto& expect) {
        const DateTime utc = kNoon.AddSeconds(passed + ahead);
        if (restarts) game.reset();
        if (!game) game.emplace(folder, Sitting::Start{.utc = utc, .zone = zone, .opened = 200});
        engine::wallClock().Fix(utc, TimeSpan::Hours(zone));
        for (const Timed& timed : kTimed) {
          if (timed.afterwards != afterwards) continue;
          SCOPED_TRACE(fmt::format("{}, {}{}", timed.name, change.name, restarts ? ", restarts" : ""));
          if (passed == 0) timed.begin();
          expect(timed, left[timed.name], timed.left());
        }
      };
      lookAt(0, change.aheadFirst, change.zoneFirst,
             [](const Timed& timed, double, double now) { EXPECT_NEAR(now, timed.whole, 2); });
      lookAt(60, change.aheadMeanwhile, change.zoneThen, [](const Timed&, double, double) {});
      lookAt(100, change.aheadThen, change.zoneThen, [](const Timed& timed, double& before, double now) {
        if (!timed.mayEndEarly) EXPECT_GE(now, timed.whole - 102);
        EXPECT_LE(now, timed.whole);
        before = now;
      });
      lookAt(110, change.aheadThen, change.zoneThen,
             [](const Timed&, double before, double now) { EXPECT_NEAR(now, std::max(0., before - 10), 2); });
    }
  }
}

TEST(Clock, AMomentStaysWhereItWas) {
  struct Look {
    double minutes;
    int zone;
  };
  const struct {
    const char* written;
    std::string text;
    std::vector<Look> looks;
  } kMoments[] = {
      {"by an old version", "2027/03/03 14:00:00", {{1, 2}, {20, 11}, {40, -5}}},
      {"by an old version, as ticks",
       std::to_string(kNoon.AddHours(2).Ticks()),
       {{1, 2}, {20, 11}, {40, -5}}},
      {"while the clock was ahead", "2027/03/03 18:00:00", {{0, 2}, {130, 2}, {240, 2}, {250, 2}}}};
  for (const auto& [written, text, looks] : kMoments) {
    const engine::PrivateFolder folder;
    const Sitting game(folder, {.utc = kNoon});
    store().SetText("moment", text);
    for (const auto& [minutes, zone] : looks) {
      engine::wallClock().Fix(kNoon.AddMinutes(minutes), TimeSpan::Hours(zone));
      EXPECT_EQ(TimeStamp("moment").SecondsAgo(), minutes * kMinute) << "written " << written;
    }
  }
}

TEST(Clock, AGiftOfTimeAddsToWhatWasBoughtAlsoWhileItIsWrong) {
  for (const double ahead : {0., 4 * kDay, -kHour * 6, -kYear}) {
    for (const bool restarts : {false, true}) {
      SCOPED_TRACE(fmt::format("{} hours ahead{}", ahead / kHour, restarts ? ", restarts" : ""));
      const engine::PrivateFolder folder;
      std::optional<Sitting> game;
      const auto lookAt = [&](double passed) {
        if (restarts) game.reset();
        if (!game) game.emplace(folder, Sitting::Start{.utc = kNoon.AddSeconds(passed)});
        engine::wallClock().Fix(kNoon.AddSeconds(passed));
      };
      lookAt(0);
      Grant(ITEM_ID::LifeInfinite1, 10);
      lookAt(60 + ahead);
      Grant(ITEM_ID::LifeInfinite1, 1);
      Grant(ITEM_ID::LifeInfinite3, 30);
      lookAt(120);
      EXPECT_NEAR(Left(&ConfigureLives::timerInfinite), 11.5 * kHour - 120, 2);
      lookAt(kHour);
      EXPECT_NEAR(Left(&ConfigureLives::timerInfinite), 10.5 * kHour, 2);
    }
  }
}

TEST(Clock, AGiftTakesNothingFromWhoHasMoreThanItMayMake) {
  const engine::PrivateFolder folder;
  const Sitting game(folder, {.utc = kNoon});
  Grant(ITEM_ID::LifeInfinite1, 24);
  engine::wallClock().Fix(kNoon.AddDays(4));
  Grant(ITEM_ID::LifeInfinite1, 6);
  engine::wallClock().Fix(kNoon);
  Grant(ITEM_ID::LifeInfinite1, 1);
  EXPECT_NEAR(Left(&ConfigureLives::timerInfinite), 30 * kHour, 2);
}

TEST(Clock, ATimeThatHasRunOutDoesNotRunAgainAfterALookAhead) {
  const engine::PrivateFolder folder;
  const Sitting game(folder, {.utc = kNoon});
  const std::tuple<int, int, int> kLooks[] = {{30, 1, 1}, {0, 9, 10}, {5, 10, 10},
                                              {10, 0, 0}, {40, 0, 0}, {10, 0, 0}};
  for (const auto& [day, hours, left] : kLooks) {
    engine::wallClock().Fix(kNoon.AddDays(day));
    if (hours > 0) Grant(ITEM_ID::LifeInfinite1, hours);
    EXPECT_NEAR(Left(&ConfigureLives::timerInfinite), left * kHour, 2) << "day " << day;
  }
}

// What a day, a week or a run takes with it when it ends.
const struct Held {
  const char* name;
  std::function<void()> collect;
  std::function<int()> count;
} kHeld[] = {
    {"a finished task",
     [] {
       TaskManager& tasks = *TaskManager::Instance();
       tasks.UpdateTask(tasks.TaskId[0], tasks.TaskProMax[0], false);
     },
     [] {
       TaskManager::Instance()->Init();
       return TaskManager::Instance()->GetTaskRed();
     }},
    {"the day's gift, which is taken", [] { SevenDays::MarkClaimed(); },
     [] { return SevenDays::CanGet() ? 0 : SevenDays::Day(); }},
    {"a free spin, which is used", [] { LuckySpins::ClaimGift(); },
     [] {
       LuckySpins::CheckDay();
       return Settings().LuckySpinIsGet;
     }},
    {"a video before a level", [] { Player().UpdateVideoUseTimeInLevel(); },
     [] {
       Player().IsVideoCanUseInLevel();
       return Player().UseLevelVideoTimes;
     }},
    {"a video for coins", [] { Settings().SetCurFreeGoldTimes(3); },
     [] { return Settings().CurFreeGoldTimes(); }},
    {"the day's lanterns", [] { store().SetInt(Configure::festival_collect_day, Settings().CurDayDrop = 5); },
     [] { return Settings().CurDayDrop; }},
    {"a coin level", FinishCoinLevel,
     [] { return Settings().goldcoin_total_progress - Settings().goldcoin_current_progress; }},
    {"a fish", [] { Settings().geocachingData->ClaimStage(); },
     [] { return Settings().geocachingData->LevelNum(); }},
    {"steps of the endless treasure",
     [] { store().SetInt(Configure::endless_getid, Settings().EndlessGetId = 3); },
     [] { return Settings().EndlessGetId; }},
    {"floors of the snail race", [] { Settings().GetSnailRacingData().Add_curFloorProgress(2); },
     [] { return Settings().GetSnailRacingData().curFloorProgress; }},
    {"coins in the piggy bank", [] { Player().SaveGoldenPigCoin(100); },
     [] { return Player().goldenPigCoin; }},
    {"points of the season", [] { Player().addCollectItenNum(2, 1); },
     [] { return Player().GetCollectItemNumByType(2); }},
    {"the season's pass",
     [] {
       Save(&GameData::CurOpenSeasonVip, 1);
       for (const Tier& tier : Tier::ListOf(*Player().GetActivityInfo(GameData::FirstSeason))) {
         for (const int track : {1, 2}) tier.MarkClaimed(track);  // or it would wait for that
       }
     },
     [] { return Player().CurOpenSeasonVip; }},
    {"islands of the volcano",
     [] {
       VolcanoData::Instance()->Join();
       VolcanoData::Instance()->SetPassLevel();
     },
     [] { return VolcanoData::Instance()->IsRacing() ? VolcanoData::Instance()->PassLevel() : 0; }},
};

// All that the map does with the clock when the player arrives.
void Look() {
  Settings().AnotherDayCheck(Configure::Today());
  ActivityManager::CheckResetData();
  ActivityManager::instance()->Init();
  Player().NextLoginShow = false;
  ActivityManager::instance()->DragonOrPiratekingUpdate();
  Player().ActivityIsOpen(Player().CurOpenSeasonId);
  LeftOfRun("pig");
  VolcanoData::Instance()->SetLastTime();
}

TEST(Clock, AheadForALookOrInTheAirItTakesNothingThatWasCollected) {
  struct Moment {
    DateTime local;
    int zone;
  };
  const DateTime monday(2027, 3, 8);
  const std::pair<const char*, std::vector<Moment>> kTrips[] = {
      {"a day ahead", {{kNoon, 0}, {kNoon.AddDays(1), 0}, {kNoon.AddSeconds(60), 0}}},
      {"a week ahead", {{kNoon, 0}, {kNoon.AddDays(7), 0}, {kNoon.AddSeconds(60), 0}}},
      {"a year ahead", {{kNoon, 0}, {kNoon.AddDays(365), 0}, {kNoon.AddSeconds(60), 0}}},
      {"a year ahead, in a race", {{monday, 0}, {monday.AddDays(350), 0}, {monday.AddSeconds(60), 0}}},
      {"two wrong days",
       {{kNoon, 0}, {kNoon.AddDays(1), 0}, {kNoon.AddDays(2), 0}, {kNoon.AddSeconds(60), 0}}},
      {"two wrong weeks",
       {{kNoon, 0}, {kNoon.AddDays(7), 0}, {kNoon.AddDays(14), 0}, {kNoon.AddSeconds(60), 0}}},
      {"two wrong years",
       {{monday, 0}, {monday.AddDays(350), 0}, {monday.AddDays(700), 0}, {monday.AddSeconds(60), 0}}},
      {"behind, and past midnight there",
       {{kNoon, 0}, {kNoon.AddDays(-9999), 0}, {kNoon.AddDays(-9998), 0}, {kNoon.AddSeconds(60), 0}}},
      {"a day behind", {{kNoon, 0}, {kNoon.AddDays(-1), 0}, {kNoon.AddSeconds(60), 0}}},
      {"a week behind", {{kNoon, 0}, {kNoon.AddDays(-7), 0}, {kNoon.AddSeconds(60), 0}}},
      {"years behind", {{kNoon, 0}, {kNoon.AddDays(-9999), 0}, {kNoon.AddSeconds(60), 0}}},
      {"to the west and into the same Monday",
       {{monday.AddMinutes(30), 9}, {monday.AddHours(-13), -5}, {monday.AddMinutes(5), -5}}}};
  for (const auto& [trip, moments] : kTrips) {
    for (const bool restarts : {false, true}) {
      const engine::PrivateFolder folder;
      std::optional<Sitting> game;
      std::map<std::string, int> collected;
      for (const auto& [local, zone] : moments) {
        const DateTime utc = local.AddHours(-zone);
        if (restarts) game.reset();
        if (!game) game.emplace(folder, Sitting::Start{.utc = utc, .zone = zone, .opened = 200});
        engine::wallClock().Fix(utc, TimeSpan::Hours(zone));
        Look();
        for (const Held& held : kHeld) {
          if (collected[held.name] > 0) continue;
          held.collect();
          collected[held.name] = held.count();
          ASSERT_GT(held.count(), 0) << held.name;
        }
      }
      for (const Held& held : kHeld)
        EXPECT_EQ(held.count(), collected[held.name])
            << held.name << ", " << trip << (restarts ? ", restarts" : "");
    }
  }
}

TEST(Clock, ALookBackAtTheLastSnailRaceLeavesThisOneAsItIs) {
  const engine::PrivateFolder folder;
  const Sitting game(folder, {.utc = kNoon, .opened = 200});
  SnailRacingData& race = Settings().GetSnailRacingData();
  const DateTime march(2027, 3, 10), april(2027, 4, 20);
  const std::tuple<DateTime, int, int> kLooks[] = {
      {march, 0, 1}, {april, 0, 2}, {march, 1, 0}, {april, 2, 0}, {april.AddDays(45), 0, 0}};
  for (const auto& [moment, floors, won] : kLooks) {
    engine::wallClock().Fix(moment);
    Look();
    EXPECT_EQ(race.curFloorProgress, floors) << moment.Text();
    race.Add_curFloorProgress(won);
  }
}

TEST(Clock, ALookBackAtTheLastPiggyBankLeavesThisOneAsItIs) {
  const engine::PrivateFolder folder;
  const Sitting game(folder, {.utc = kNoon, .opened = 200});
  const std::tuple<int, int, int> kLooks[] = {
      {0, 0, 100}, {6, 0, 0}, {12, 0, 200}, {1, 100, 0}, {13, 200, 0}};
  for (const auto& [day, coins, won] : kLooks) {
    engine::wallClock().Fix(kNoon.AddDays(day));
    LeftOfRun("pig");
    EXPECT_EQ(Player().goldenPigCoin, coins) << "day " << day;
    if (won > 0) Player().SaveGoldenPigCoin(won);
  }
}

TEST(Clock, AWrongOneTakesNothingOfASeasonAndBringsNoPrizeTwice) {
  struct Moment {
    int day, points, won = 0;
    bool prizesWait = false;  // or all are taken
  };
  const std::pair<const char*, std::vector<Moment>> kTrips[] = {
      {"back in the last one", {{0, 0, 10}, {29, 0}, {29, 0, 20}, {22, 10}, {31, 20}}},
      {"back in the last one while prizes wait",
       {{0, 0, 10}, {29, 0}, {29, 0, 20, true}, {60, 20, 0, true}, {22, 10}, {60, 20, 0, true}}},
      {"ahead, and prizes wait when that date comes",
       {{0, 0, 10}, {33, 0}, {33, 0}, {3, 10, 10, true}, {35, 20, 0, true}}},
      {"ahead at each start",
       {{0, 0, 10}, {368, 0}, {368, 0}, {3, 10}, {393, 0}, {29, 0, 10}, {397, 0}, {397, 0}, {31, 10}}}};
  const auto makeTrip = [](const char* trip, const std::vector<Moment>& moments, int daysOfSecond) {
    const engine::PrivateFolder folder;
    const Sitting game(folder, {.utc = kNoon, .opened = 200});
    for (Row& row : JsonLoader::instance()->ActivityList) {
      if (row[0].Int() == GameData::FirstSeason + 1) row[5] = std::to_string(daysOfSecond * 86400);
    }
    for (const auto& [day, points, won, prizesWait] : moments) {
      SCOPED_TRACE(fmt::format("{}, a season of {} days, day {}", trip, daysOfSecond, day));
      engine::wallClock().Fix(kNoon.AddDays(day));
      Look();
      EXPECT_EQ(Player().GetCollectItemNumByType(2), points);
      EXPECT_EQ(Player().CurOpenSeasonVip, points > 0);
      const Row& season = *Player().GetActivityInfo(Player().CurOpenSeasonId);
      if (won > 0) {
        Player().addCollectItenNum(2, won);
        Save(&GameData::CurOpenSeasonVip, 1);
        for (const Tier& tier : Tier::ListOf(season)) {
          for (const int track : {1, 2})
            if (tier.IsReached() && !prizesWait) tier.MarkClaimed(track);
        }
      }
      if (points + won > 0) EXPECT_EQ(Player().CollectIsHaveGet(season), prizesWait);
    }
  };
  for (const auto& [trip, moments] : kTrips) {
    for (const int daysOfSecond : {28, 60}) makeTrip(trip, moments, daysOfSecond);
  }
}

TEST(Clock, TheSameDateAYearLaterIsANewDay) {
  const engine::PrivateFolder folder;
  const Sitting game(folder, {.utc = kNoon, .opened = 200});
  Look();
  kHeld[0].collect();
  EXPECT_EQ(kHeld[0].count(), 1);
  engine::wallClock().Fix(kNoon.AddDays(366));
  Look();
  EXPECT_EQ(kHeld[0].count(), 0);
}

TEST(Clock, ADateThatGoesBackIsNoNewDay) {
  const engine::PrivateFolder folder;
  const DateTime monday(2027, 3, 8);
  const Sitting game(folder, {.utc = monday.AddHours(-12), .zone = 9, .opened = 200});
  Look();
  SevenDays::MarkClaimed();
  engine::wallClock().Pass(TimeSpan::Hours(3));
  Look();
  EXPECT_TRUE(SevenDays::CanGet());
  SevenDays::MarkClaimed();
  const std::tuple<DateTime, int, bool> kMoments[] = {
      {monday.AddHours(-13), -5, false}, {monday, -5, false}, {monday.AddDays(1), -5, true}};
  for (const auto& [local, zone, isNew] : kMoments) {
    engine::wallClock().Fix(local.AddHours(-zone), TimeSpan::Hours(zone));
    Look();
    EXPECT_EQ(SevenDays::CanGet(), isNew) << local.Text();
  }
}

TEST(Clock, ADayGivesItsGiftOnceHoweverOftenTheClockIsPutBack) {
  const engine::PrivateFolder folder;
  const Sitting game(folder, {.utc = kNoon, .opened = 200});
  const std::pair<int, bool> kHours[] = {{0, true},    {-24, false}, {1, false},  {-48, false},
                                         {2, false},   {24, true},   {3, false},  {25, false},
                                         {-24, false}, {48, true},   {49, false}, {72, true}};
  for (const auto& [hours, isDue] : kHours) {
    engine::wallClock().Fix(kNoon.AddHours(hours));
    Look();
    EXPECT_EQ(SevenDays::CanGet(), isDue) << "after " << hours << " hours";
    if (SevenDays::CanGet()) SevenDays::MarkClaimed();
  }
}

TEST(Clock, TheCoinLevelsComeBackEachDayWhateverItHasShownMeanwhile) {
  const engine::PrivateFolder folder;
  const std::pair<DateTime, int> kStarts[] = {{kNoon, 3},
                                              {kNoon.AddHours(3), 2},
                                              {DateTime(2000, 1, 1), 2},
                                              {kNoon.AddHours(4), 2},
                                              {kNoon.AddDays(365), 3},
                                              {kNoon.AddDays(1), 3}};
  for (const auto& [moment, left] : kStarts) {
    Sitting game(folder, {.utc = moment});
    game.world.Step();
    Look();
    EXPECT_EQ(Settings().goldcoin_current_progress, left) << moment.Text();
    if (moment == kNoon) FinishCoinLevel();
  }
}

TEST(Clock, WhatIsUsedAfterALookAheadIsUsedForThatDayAndNoOther) {
  const engine::PrivateFolder folder;
  const Sitting game(folder, {.utc = kNoon, .opened = 200});
  const std::tuple<DateTime, int, int> kLooks[] = {{kNoon, 0, 0},
                                                   {kNoon.AddDays(1), 0, 0},
                                                   {kNoon.AddHours(1), 0, 1},
                                                   {DateTime(2000, 1, 1), 1, 0},
                                                   {kNoon.AddHours(2), 1, 0},
                                                   {kNoon.AddDays(1), 0, 0}};
  for (const auto& [moment, used, uses] : kLooks) {
    engine::wallClock().Fix(moment);
    Look();
    LuckySpins::CheckDay();
    EXPECT_EQ(Settings().LuckySpinIsGet > 0, used > 0) << moment.Text();
    EXPECT_EQ(Settings().goldcoin_total_progress - Settings().goldcoin_current_progress, used)
        << moment.Text();
    if (uses == 0) continue;
    LuckySpins::ClaimGift();
    FinishCoinLevel();
  }
}

// As the level's end does it, on the way back to the map.
TEST(Clock, AYearAheadForALookAtTheMapItTakesNoPassAlsoIfAWinComesFirst) {
  const engine::PrivateFolder folder;
  Sitting game(folder, {.utc = kNoon, .opened = 130});
  game.Arrive();
  Player().SaveSeasonBuyVip();
  for (const Tier& tier : Tier::ListOf(*Player().GetActivityInfo(GameData::FirstSeason)))
    for (const int track : {1, 2}) tier.MarkClaimed(track);
  engine::wallClock().Fix(kNoon.AddDays(365));
  game.Arrive();
  game.world.Run(2);
  engine::wallClock().Fix(kNoon.AddSeconds(60));
  LevelFactory::CurrentLevel = 130;
  engine::scenes().Load("PlayNew");
  game.world.Run(0.1);
  AnyMode::Set(GameModes::LevelCleared);
  GameManager::current->LevelEndWindowPopup->OpenPopup(true, "CanvasH", true);
  game.world.Run(0.1);
  const int points = Player().GetCollectItemNumByType(2);
  EXPECT_GT(points, 0);
  game.Arrive();
  EXPECT_EQ(Player().CurOpenSeasonVip, 1);
  EXPECT_EQ(Player().GetCollectItemNumByType(2), points);
}

}  // namespace
