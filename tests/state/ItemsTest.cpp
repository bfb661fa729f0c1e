#include <gmock/gmock.h>

#include "core/bus/EventSystemMan.h"
#include "core/bus/Subscriber.h"
#include "engine/World.h"
#include "engine/device/WallClock.h"
#include "engine/files/Store.h"
#include "state/Templates.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"
#include "state/save/RewardString.h"

namespace {

using EnumAll::ITEM_ID;
using EnumAll::OutputType;
using testing::ElementsAre;

// Hears what screens hear when something changes.
struct Counter : Subscriber<> {
  std::string heard;

  Counter()
      : Subscriber({EventNameConfig::EVENT_UPDATE_MAPSENCE_ITEM, EventNameConfig::EVENT_UPDATE_MAPSENCE_COIN,
                    EventNameConfig::EVENT_LIFEBAR_UPDATE, EventNameConfig::EVENT_UPDATE_TASK},
                   Hears::SinceCreated) {}
  void EventProcess(std::string_view cmd, const Value& p) override {
    heard += cmd == EventNameConfig::EVENT_UPDATE_MAPSENCE_ITEM   ? "item "
             : cmd == EventNameConfig::EVENT_UPDATE_MAPSENCE_COIN ? "coin " + p.Text() + " "
             : cmd == EventNameConfig::EVENT_LIFEBAR_UPDATE ? "life " + p[0].Text() + "," + p[1].Text() + " "
                                                            : "task ";
  }
};

class Items : public testing::Test {
 protected:
  engine::World world{{.templates = AddStateTemplates}};
  Ref<Counter> counter = SceneObject::Make("Counter").Add<Counter>();

  Items() {
    EventSystemMan::Instance();
    engine::wallClock().Fix({2026, 3, 5, 12, 0, 0});
  }

  static void Change(ITEM_ID item, int change, float wait = 0) {
    GameData::instance()->ItemsUpdate(item, OutputType::dailySign, change, wait);
  }
  std::string Heard() {
    world.Run(0.2);
    return std::exchange(counter->heard, "");
  }
};

}  // namespace

TEST_F(Items, KeepTheirLimits) {
  const struct {
    ITEM_ID item;
    const char* key;
    int held, change, stored;
    const char* events = "item ";
  } cases[] = {
      {ITEM_ID::Item1, "single_breaker", 5, 120, 99},
      {ITEM_ID::Item2, "row_breaker", 0, -1, 0},
      {ITEM_ID::Item3, "column_breaker", 1, -2, -1},
      {ITEM_ID::Item3, "column_breaker", -1, 2, 3},
      {ITEM_ID::Item4, "rainbow_breaker", 3, -1, 2},
      {ITEM_ID::Item5, "five_moves", -4, 2, 2},
      {ITEM_ID::Item6, "oven_breaker", 98, 1, 99},
      {ITEM_ID::Item7, "begin_five_moves", 2, 3, 5},
      {ITEM_ID::Item8, "begin_bomb_breaker", 2, 3, 5},
      {ITEM_ID::Item9, "begin_rainbow", 2, 3, 5},
      {ITEM_ID::Gold, "player_coin", 100, 500000, 500100, "coin 0 item "},
      {ITEM_ID::Gold, "player_coin", 100, 500001, 100, "coin 0 item "},
      {ITEM_ID::Gold, "player_coin", 999000, 1000, 1000000, "coin 0 item "},
      {ITEM_ID::Gold, "player_coin", 999000, 2000, 999999, "coin 0 item "},
      {ITEM_ID::Gold, "player_coin", 100, -30, 70, "task coin 0 item "},
      {ITEM_ID::puzzle_universal, "universal_card", 1, 2, 3},
      {ITEM_ID::puzzle_integral, "universal_card", 1, 2, 3},
      {ITEM_ID::festival_collect, "festival_collect", -3, 150, 150},
      {ITEM_ID::puzzle_random, "universal_card", 1, 2, 1},
      {ITEM_ID::thirtyMove, "five_moves", 1, 2, 1},
  };
  engine::store().SetInt("file_version", 4);
  for (const auto& it : cases) {
    engine::store().SetInt(it.key, it.held);
    GameData::instance()->LoadGameDataNew();
    Heard();
    Change(it.item, it.change);
    const std::string what = std::string(it.key) + " " + std::to_string(it.held);
    EXPECT_EQ(engine::store().GetInt(it.key), it.stored) << what;
    EXPECT_EQ(Heard(), it.events) << what;
  }
}

TEST_F(Items, TheShuffleThatTheGuideLendsCostsNothing) {
  GameData& player = *GameData::instance();
  player.SaveRainbowBreaker(2);
  Heard();
  player.isTwenty_EightFree = true;
  Change(ITEM_ID::Item4, -1);
  EXPECT_EQ(player.GetItemNum(ITEM_ID::Item4), 2);
  EXPECT_EQ(Heard(), "");
}

TEST_F(Items, TimesAddUpToADay) {
  const struct {
    ITEM_ID item;
    int change;
    float ConfigureLives::* left;
    const char* key;
    float seconds;
  } cases[] = {
      {ITEM_ID::LifeInfinite1, 2, &ConfigureLives::timerInfinite, "string_timerInfinite", 7200},
      {ITEM_ID::LifeInfinite3, 30, &ConfigureLives::timerInfinite, "string_timerInfinite", 9000},
      {ITEM_ID::LifeInfinite2, 23, &ConfigureLives::timerInfinite, "string_timerInfinite", 86400},
      {ITEM_ID::Item7_limit, 5, &ConfigureLives::beginOneInfinite, "string_beginoneInfinite", 300},
      {ITEM_ID::Item8_limit, 6, &ConfigureLives::beginTwoInfinite, "string_begintwoInfinite", 360},
      {ITEM_ID::Item9_limit, 7, &ConfigureLives::beginThreeInfinite, "string_beginthreeInfinite", 420},
  };
  for (const auto& it : cases) {
    Change(it.item, it.change);
    EXPECT_EQ((*Configure::instance()).*it.left, it.seconds) << it.key;
    EXPECT_EQ(engine::store().GetFloat(it.key), it.seconds);
  }
  EXPECT_EQ(engine::store().GetText("string_exit_date_timeInfinite"), "2026/03/05 12:00:00Z");
}

TEST_F(Items, UnlimitedBoostersRunOut) {
  Change(ITEM_ID::Item8_limit, 1);
  Configure& configure = *Configure::instance();
  world.Run(20);
  EXPECT_TRUE(GameData::instance()->runTimerBeginTwo);
  EXPECT_NEAR(configure.beginTwoInfinite, 40, 2);
  world.Run(45);
  EXPECT_EQ(configure.beginTwoInfinite, 0);
  engine::wallClock().Pass(engine::TimeSpan::Minutes(2));
  world.Run(2);
  EXPECT_FALSE(GameData::instance()->runTimerBeginTwo);
}

// The countdown to the next life goes on where it stood, however often the player loses meanwhile.
TEST_F(Items, LivesComeBack) {
  const struct {
    ITEM_ID item;
    int life;
    float timer;
    int secondsAgo, change, left;
    float next;
  } cases[] = {
      {ITEM_ID::Life, 5, 0, 0, -1, 4, 1800},      {ITEM_ID::Life, 4, 0, 0, -1, 3, 1800},
      {ITEM_ID::Life, 2, 600, 3000, -1, 3, 1200}, {ITEM_ID::Life, 2, 600, 5400, -1, 4, 1800},
      {ITEM_ID::Life, 4, 600, 599, -1, 3, 1},     {ITEM_ID::Life, 4, 600, 600, -1, 4, 1800},
      {ITEM_ID::Life, 4, 600, -9000, -1, 3, 600}, {ITEM_ID::Life, 0, 900, 0, -1, 0, 900},
      {ITEM_ID::Life, 8, 0, 9000, -1, 7, 1800},   {ITEM_ID::Life, 4, 600, 100, 3, 7, 600},
      {ITEM_ID::LifeAct, 3, 0, 0, -1, 2, 1800},   {ITEM_ID::LifeAct, 1, 600, 1000, -1, 1, 1400},
  };
  Configure& configure = *Configure::instance();
  configure.ReadLives();
  for (const auto& it : cases) {
    const bool act = it.item == ITEM_ID::LifeAct;
    (act ? configure.lifeAct : configure.life) = it.life;
    (act ? configure.timerAct : configure.timer) = it.timer;
    (act ? configure.exitDateTimeAct : configure.exitDateTime) =
        engine::wallClock().Local().AddSeconds(-it.secondsAgo).Text("yyyy/MM/dd HH:mm:ss");
    Change(it.item, it.change);
    const std::string what = std::to_string(it.life) + " lives, " + std::to_string(it.secondsAgo) + " s ago";
    EXPECT_EQ(act ? configure.lifeAct : configure.life, it.left) << what;
    EXPECT_EQ(act ? configure.timerAct : configure.timer, it.next) << what;
    EXPECT_EQ(engine::store().GetInt(act ? "string_lifeAct" : "string_life"), it.left) << what;
  }
}

TEST_F(Items, UnlimitedLivesCannotBeLost) {
  Change(ITEM_ID::LifeInfinite3, 1);
  Heard();
  Change(ITEM_ID::Life, -1);
  EXPECT_EQ(Heard(), "");
  Change(ITEM_ID::Life, 2, 10);
  EXPECT_EQ(Configure::instance()->life, 7);
  EXPECT_EQ(Heard(), "life 2,10 item ");
  EXPECT_TRUE(GameData::instance()->GoldAddWait);
}
