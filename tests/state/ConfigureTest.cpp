#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>

#include "core/util/TimeUtil.h"
#include "engine/World.h"
#include "engine/base/Json.h"
#include "engine/device/Device.h"
#include "engine/device/WallClock.h"
#include "engine/files/PrivateFolder.h"
#include "engine/files/Store.h"
#include "services/social/SocialManager.h"
#include "state/Templates.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"
#include "support/Log.h"

namespace {

using engine::DateTime;
using testing::ElementsAre;
using testing::HasSubstr;

// The game started again and again on one device.
struct Device {
  engine::PrivateFolder folder;
  DateTime now{2026, 3, 5, 12, 0, 0};  // a Thursday

  void Publish(std::string_view remoteValues) const {
    std::filesystem::create_directories(folder / "services");
    std::ofstream(folder / "services/remote.json") << remoteValues;
  }
  void Withdraw() const { std::filesystem::remove(folder / "services/remote.json"); }

  void Run(const std::function<void(Configure&)>& play) const {
    engine::World world({.dataFolder = folder.Path().string(), .templates = AddStateTemplates});
    engine::wallClock().Fix(now);
    play(*Configure::instance());
    world.Step();
    engine::store().Flush();
    world.Step();
  }
};

void FetchRemoteValues() {
  SocialManager::current()->InitializeCloudAndStart();
  ASSERT_TRUE(engine::world().RunUntil([] { return SocialManager::current()->cloudInitialized; }));
}

}  // namespace

TEST(Configure, StartsWithBuiltInValuesAndNoErrors) {
  Device device;
  device.Run([](Configure& configure) {
    EXPECT_EQ(configure.maxLevel, 4100);
    EXPECT_EQ(configure.UserNameShow, "Jack");
    EXPECT_FALSE(configure.drop_continuity);
    EXPECT_EQ(configure.GetMaxLife(), 5);
    EXPECT_EQ(configure.LuckySpinTimeMax, 5);
    EXPECT_EQ(configure.s5_ab_endless, 1);
    EXPECT_EQ(configure.GetFAct("pig").level, 30);
    EXPECT_EQ(configure.DropCollectInfo.Id, 1);
    EXPECT_EQ(configure.FestivalExchange.size(), 8u);
    EXPECT_FALSE(configure.returnGiftCanGet);
  });
  device.now = {2026, 3, 8};  // a Sunday
  device.Run([](Configure& configure) { EXPECT_EQ(configure.s5_ab_endless, 2); });
}

// A switch that the cloud set is still set at the next start, which may have no network. The few that are not
// read then have their built-in value until the cloud answers.
TEST(Configure, KeepsWhatTheCloudSet) {
  const std::vector<std::pair<std::string, int Configure::*>> kept = {
      {"s5_star3_gift", &Configure::s5_star3_gift},
      {"s5_ads_ivideo", &Configure::s5_ads_ivideo},
      {"s5_ads_appopen", &Configure::s5_ads_appopen},
      {"s5_level_girl", &Configure::s5_level_girl},
      {"s5_level_playad", &Configure::s5_level_playad},
      {"s5_season_buyshow", &Configure::s5_season_buyshow},
      {"s5_ab_level", &Configure::s5_ab_level},
      {"s5_ab_gpshow", &Configure::s5_ab_gpshow},
      {"s5_ab_luckyspin_lev", &Configure::s5_ab_luckyspin},
      {"s5_ab_luckyspinnew", &Configure::s5_ab_luckyspinnew},
      {"s5_ab_autoshow", &Configure::s5_ab_autoshow},
      {"s5_ab_winbuff_webcheck", &Configure::s5_ab_winbuff_webcheck},
      {"s5_ab_level_bg", &Configure::s5_ab_level_bg},
      {"s5_ab_insert_buyremove", &Configure::s5_ab_insert_buyremove},
      {"s5_ab_insert_frequency", &Configure::s5_ab_insert_frequency},
      {"s5_ab_luckyspin2", &Configure::s5_ab_luckyspin2},
      {"s5_ab_freegift_justgold", &Configure::s5_ab_freegift_justgold},
      {"s5_ab_level_adgift", &Configure::s5_ab_level_adgift},
      {"s5_ab_open_banner", &Configure::s5_ab_open_banner},
      {"s5_ab_ads_endless", &Configure::s5_ab_ads_endless},
      {"s5_ab_open_fishing2", &Configure::s5_ab_open_fishing2},
      {"s5_ab_stargift_double", &Configure::s5_ab_stargift_double},
      {"s5_ab_double_coin", &Configure::s5_ab_double_coin},
      {"s5_ab_goldcoin_level", &Configure::s5_ab_goldcoin_level},
      {"s5_ab_insert_video_pro", &Configure::s5_ab_insert_video_pro},
      {"s5_ab_luckyspin_nofree", &Configure::s5_ab_luckyspin_nofree},
      {"s5_ab_dragon", &Configure::s5_ab_dragon},
      {"s5_ab_GiftThird", &Configure::s5_ab_GiftThird},
      {"s5_ab_season", &Configure::s5_ab_season},
      {"s5_ab_maxlife", &Configure::s5_ab_maxlife},
  };
  const std::vector<std::tuple<std::string, int Configure::*, int>> unread = {
      {"s5_version_code", &Configure::s5_version_code, 0},
      {"s5_ads_appopentime", &Configure::s5_ads_appopentime, 5},
      {"s5_ab_banner_quest", &Configure::s5_ab_banner_quest, 0},
      {"s5_ab_insert_video", &Configure::s5_ab_insert_video, 0},
  };
  engine::Json values;
  for (const auto& [key, field] : kept) values.Set(key, 7);
  for (const auto& [key, field, builtIn] : unread) values.Set(key, "7");
  values.Set("Level_Move", engine::Json::Parse(R"({"1": 25, "2": "abc", "3": 0})"));

  Device device;
  device.Publish(values.Write());
  device.Run([&](Configure& configure) {
    FetchRemoteValues();
    for (const auto& [key, field] : kept) EXPECT_EQ(configure.*field, 7) << key;
    for (const auto& [key, field, builtIn] : unread) EXPECT_EQ(configure.*field, 7) << key;
    EXPECT_EQ(configure.GetMaxLife(), 7);
    EXPECT_THAT(configure.LevelMoveDict, ElementsAre(std::pair(1, 25)));
    EXPECT_EQ(support::TakeErrors().size(), 2u);  // no level can be played with "abc" or 0 moves
  });

  device.Withdraw();
  device.Run([&](Configure& configure) {
    for (const auto& [key, field] : kept) EXPECT_EQ(configure.*field, 7) << key;
    for (const auto& [key, field, builtIn] : unread) EXPECT_EQ(configure.*field, builtIn) << key;
    EXPECT_EQ(configure.GetMaxLife(), 7);
    FetchRemoteValues();
    EXPECT_TRUE(configure.LevelMoveDict.empty());
    EXPECT_EQ(configure.GetMaxLife(), 7);
  });
}

// What stands before the bad value is applied, the rest keeps the values of the last run.
TEST(Configure, ABadRemoteValueEndsTheReading) {
  Device device;
  device.Publish(
      R"({"AdsLTV_Top50": "1.5", "s5_ab_level": "3", "s5_ab_gpshow": "much", "s5_ab_maxlife": "9"})");
  device.Run([](Configure& configure) {
    FetchRemoteValues();
    EXPECT_EQ(configure.AdsLTV_Top50, 1.5);
    EXPECT_EQ(configure.s5_ab_level, 3);
    EXPECT_EQ(configure.GetMaxLife(), 5);
    EXPECT_THAT(support::TakeErrors(), ElementsAre(HasSubstr("s5_ab_gpshow")));
  });
  device.Publish(R"({"s5_ab_maxlife": "0"})");
  device.Run([](Configure& configure) {
    FetchRemoteValues();
    EXPECT_EQ(configure.GetMaxLife(), 5);
    EXPECT_THAT(support::TakeErrors(), ElementsAre(HasSubstr("0 lives")));
  });
}

TEST(Configure, AScheduleFromTheCloudOpensFeatures) {
  Device device;
  device.Run([](Configure& configure) {
    configure.UpdateSystemOpen(
        R"({"pig": {"level": 12, "duration": "2.5"}, "winbuff": {"level": 3, "force": 0,
        "duration": 4}, "pirateking": {"level": 1}})");
  });
  device.Run([](Configure& configure) {
    EXPECT_EQ(configure.GetFAct("pig").level, 12);
    EXPECT_EQ(configure.GetFAct("pig").durationLocal, 2.5f);
    EXPECT_EQ(configure.GetFAct("winbuff").level, 3);
    EXPECT_EQ(configure.GetFAct("winbuff").durationLocal, 7);
    EXPECT_EQ(configure.GetFAct("pirateking").level, 9999);
    configure.UpdateSystemOpen("soon");
    configure.UpdateSystemOpen(R"({"pig": {"level": "soon"}, "starup": {"level": 5}})");
    EXPECT_EQ(configure.GetFAct("pig").level, 9999);
    EXPECT_EQ(configure.GetFAct("starup").level, 5);
    EXPECT_EQ(support::TakeErrors().size(), 2u);
  });
}

TEST(Configure, AScheduleWithoutALengthTakesNoSavings) {
  constexpr const char* kAlways = R"({"pig": {"level": 3}})";
  constexpr const char* kInRuns = R"({"pig": {"level": 3, "end": "2037/12/31 23:59:59", "duration": 5}})";
  constexpr const char* kNoLength = R"({"pig": {"level": 3, "end": "2037/12/31 23:59:59"}})";
  constexpr const char* kNoSecond =
      R"({"pig": {"level": 3, "end": "2037/12/31 23:59:59", "duration": 0.00001}})";
  for (const auto& [before, after, staysOpen] : {std::tuple{kInRuns, kAlways, true},
                                                 {kInRuns, kNoLength, true},
                                                 {kInRuns, kNoSecond, true},
                                                 {kAlways, kNoLength, false}}) {
    Device device;
    device.Run([before](Configure& configure) {
      GameData::instance()->SaveOpendedLevel(9);
      configure.UpdateSystemOpen(before);
      EXPECT_TRUE(GameData::instance()->IsActivityOpen("pig"));
      GameData::instance()->SaveGoldenPigCoin(100);
    });
    device.Run([after, staysOpen](Configure& configure) {
      configure.UpdateSystemOpen(after);
      EXPECT_EQ(GameData::instance()->IsActivityOpen("pig"), staysOpen) << after;
      EXPECT_EQ(GameData::instance()->goldenPigCoin, 100) << after;
    });
    support::TakeErrors();
  }
}

TEST(Configure, ANewDayStartsItsCountersAnew) {
  const auto startOfDay = [](Configure& configure) { configure.AnotherDayCheck(Configure::Today()); };
  Device device;
  device.Run([&](Configure& configure) {
    startOfDay(configure);
    configure.SetCurFreeGoldTimes(4);
    configure.AddAdRevenue(2.5, "USD");
    EXPECT_TRUE(configure.AdsLTV_Top50_isSend && configure.AdsLTV_Top40_isSend &&
                !configure.AdsLTV_Top30_isSend);
    GameData::instance()->SaveOpendedLevel(12);
  });
  device.now = device.now.AddHours(11);
  device.Run([&](Configure& configure) {  // later on the same day
    startOfDay(configure);
    EXPECT_EQ(configure.CurFreeGoldTimes(), 4);
    EXPECT_EQ(configure.AdRevenueTotal, 2.5);
  });
  device.now = device.now.AddHours(2);
  device.Run([&](Configure& configure) {
    startOfDay(configure);
    EXPECT_EQ(configure.CurFreeGoldTimes(), 0);
    EXPECT_EQ(GameData::instance()->openedLevel, 12);
  });
  device.Run([&](Configure& configure) {
    EXPECT_EQ(configure.AdRevenueTotal, 0);
    EXPECT_FALSE(configure.AdsLTV_Top50_isSend);
  });
}

TEST(Configure, GivesAGiftToWhoWasAwayForThreeDays) {
  Device device;
  const auto comesBackAfter = [&](double seconds) {
    device.now = device.now.AddSeconds(seconds);
    bool gift = false;
    device.Run([&](Configure& configure) {
      gift = configure.returnGiftCanGet;
      engine::store().SetText(Configure::offline_data_time, TimeUtil::DataTimeNow());
    });
    return gift;
  };
  EXPECT_FALSE(comesBackAfter(0));
  EXPECT_FALSE(comesBackAfter(3 * 86400));
  EXPECT_TRUE(comesBackAfter(3 * 86400 + 1));
  EXPECT_TRUE(comesBackAfter(9 * 86400));
}

TEST(Configure, TheFigureOnTheMapNeverWalksBack) {
  Device device;
  device.Run([](Configure& configure) {
    const Ref<SceneObject> person = SceneObject::Make("Person");
    EXPECT_TRUE(configure.TryApplyPersonLocalPosition(person, {1, 10}));
    EXPECT_FALSE(configure.TryApplyPersonLocalPosition(person, {2, 10.005f}));
    EXPECT_EQ(person->LocalPosition(), engine::Vec3(1, 10));
    EXPECT_TRUE(configure.TryApplyPersonLocalPosition(person, {2, 11}));
  });
}
