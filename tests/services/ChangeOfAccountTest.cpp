// Several players share a device, or one player has several.
#include <fmt/format.h>
#include <sys/syscall.h>
#include <unistd.h>

#include "core/tables/Tier.h"
#include "engine/base/Codec.h"
#include "engine/base/Text.h"
#include "engine/device/Device.h"
#include "events/fishing/GeocachingData.h"
#include "events/silver/SilverManager.h"
#include "events/snail/SnailRacingData.h"
#include "events/tasks/TaskManager.h"
#include "events/volcano/VolcanoData.h"
#include "map/Traveller.h"
#include "services/Devices.h"
#include "shop/catalogue/PayTable.h"
#include "shop/rewards/OwedRewards.h"
#include "state/save/Belongings.h"
#include "state/save/SilverCoinData.h"
#include "support/Log.h"

namespace fs = std::filesystem;

static std::set<fs::path> synced;  // what a failure of the power leaves as it is

// Takes the place of the system's.
extern "C" int fsync(int file) {
  synced.insert(fs::read_symlink(fmt::format("/proc/self/fd/{}", file)));
  return static_cast<int>(syscall(SYS_fsync, file));
}

namespace {

using engine::Json;
using EnumAll::ITEM_ID;
using EnumAll::OutputType;

GameData& Player() { return *GameData::instance(); }
Configure& Settings() { return *Configure::instance(); }

template <ITEM_ID item, int count>
void Gain() {
  Player().ItemsUpdate(item, OutputType::none, count);
}

Tier RungOf(int activity, int place) { return Tier::ListOf(*Player().GetActivityInfo(activity)).at(place); }

void WinSilverChest() {
  SilverCoinData& chests = *SilverCoinData::Instance();
  chests.Chosen = chests.SilverCoinList.at(0);
  SilverManager::OpenChosenChest();
}

bool HasSilverChest() {
  return engine::store().GetInt(SilverCoinData::Instance()->SilverCoinList.at(0).Mark()) == 1;
}

// What a player can have, and how it is seen. A new player has none of it.
const struct {
  const char* name;
  void (*earn)();
  bool (*has)();
} kBelongings[] = {
    {"a level and coins", [] { PlayTo(30, 700); },
     [] { return Progress() == "level 30, coins 700, score 701"; }},
    {"a reward that is owed", [] { OwedRewards::Add("9#5", OutputType::star); },
     [] { return !OwedRewards::All().empty(); }},
    {"unlimited lives", Gain<ITEM_ID::LifeInfinite1, 2>,
     [] {
       Player().CatchUpLives();
       return Settings().timerInfinite > 0;
     }},
    {"an unlimited start booster", Gain<ITEM_ID::Item7_limit, 90>,
     [] { return Player().CheckRecoveryBeginOneInfinite(); }},
    {"the season's pass", [] { Player().SaveSeasonBuyVip(); }, [] { return Player().CurOpenSeasonVip == 1; }},
    {"points of the season", [] { Player().addCollectItenNum(2, 40); },
     [] { return Player().GetCollectItemNumByType(2) == 40; }},
    {"a claim of the season", [] { RungOf(1001, 1).MarkClaimed(1); },
     [] { return RungOf(1001, 1).IsClaimed(1); }},
    {"a rung of the ladder", [] { RungOf(11, 0).MarkClaimed(0); }, [] { return RungOf(11, 0).IsClaimed(0); }},
    {"a card", [] { Player().SetPuzzleCollectByPos(1, 2, 1); },
     [] { return Player().GetPuzzleCollectByPos(1, 2) == 1; }},
    {"a gift of the road", [] { Player().SaveGiftLevelChestClaimed(10); },
     [] { return Player().IsGiftLevelChestClaimed(10); }},
    {"a silver chest", WinSilverChest, HasSilverChest},
    {"a pack that is sold once", [] { PayTable::GiftPacks().at(0).MarkBought(); },
     [] { return PayTable::GiftPacks().at(0).IsBought(); }},
    {"the limited-time gift",
     [] {
       engine::store().SetInt(Configure::string_isbuy_limited_time_gift, Player().IsBuyLimitedTimeGift = 1);
     },
     [] { return Player().IsBuyLimitedTimeGift == 1; }},
    {"a ware of the festival", [] { Settings().SaveFestivalExchange(1, 1); },
     [] { return Settings().FestivalExchange.at(1) == 1; }},
    {"a step of the endless treasure",
     [] { engine::store().SetInt(Configure::endless_getid, Settings().EndlessGetId = 3); },
     [] { return Settings().EndlessGetId == 3; }},
    {"a place in the volcano race", [] { VolcanoData::Instance()->Join(); },
     [] { return VolcanoData::Instance()->IsRacing(); }},
    {"a floor of the snail race", [] { Settings().GetSnailRacingData().Add_curFloorProgress(2); },
     [] { return Settings().GetSnailRacingData().curFloorProgress == 2; }},
    {"a fish", [] { Settings().geocachingData->ClaimStage(); },
     [] { return Settings().geocachingData->LevelNum() == 1; }},
    {"progress with a task",
     [] {
       TaskManager::Instance()->Init();
       TaskManager::Instance()->UpdateTask(TaskManager::Instance()->TaskId[0], 7, false);
     },
     [] {
       TaskManager::Instance()->Init();
       return TaskManager::Instance()->TaskPro[0] == 7;
     }},
    {"a name",
     [] { engine::store().SetText(Configure::string_name_ingame, Settings().UserNameShow = "Anna"); },
     [] { return Settings().UserNameShow == "Anna"; }},
};

// What stays with the device, whoever plays.
std::string OfDevice() {
  return fmt::format("{} lives, {}, day {}, {}, {} videos", Settings().life,
                     engine::store().GetText("Language"),
                     engine::store().GetInt(Configure::string_seven_day_num), Settings().LuckySpinIsGet,
                     Settings().curShopVideo);
}

void TakeWhatComes(Traveller& me) {
  for (int i = 0; i < 5; ++i) {
    me.hand.Back();
    me.world.Run(2);
  }
}

void ExpectAll(bool has) {
  for (const auto& belonging : kBelongings) EXPECT_EQ(belonging.has(), has) << belonging.name;
}

TEST_F(Devices, EachPlayerFindsWhatIsTheirs) {
  const std::string device = Device("a");
  std::string kept;
  {
    Customer me(device);
    engine::store().SetText("Language", "Polish");
    engine::store().SetInt(Configure::string_seven_day_num, 4);
    engine::store().SetInt(Configure::string_lucky_spin_isget, Settings().LuckySpinIsGet = 2);
    engine::store().SetInt(Configure::string_shop_video_times, Settings().curShopVideo = 1);
    Player().ItemsUpdate(ITEM_ID::Life, OutputType::none, -3);
    ExpectAll(false);
    for (const auto& belonging : kBelongings) belonging.earn();
    kept = OfDevice();
    LogInAs("anna");  // a guest keeps everything
    ExpectAll(true);
    LogInAs("ben");
    ExpectAll(false);
    me.world.Run(3);
    EXPECT_EQ(OfDevice(), kept);
  }
  {
    Customer me(device);
    ExpectAll(false);
    EXPECT_EQ(OfDevice(), kept);
    Player().SavePlayerCoin(33);
    LogInAs("anna");
    ExpectAll(true);
    LogInAs("carl");
    ExpectAll(false);
    EXPECT_EQ(Player().playerCoin, 0);
    LogInAs("ben");
    ExpectAll(false);
    EXPECT_EQ(Player().playerCoin, 33);
    LogInAs("anna");
  }
  Customer me(device);
  ExpectAll(true);
  EXPECT_EQ(OfDevice(), kept);
}

TEST_F(Devices, AnUploadThatFailsLeavesEachWithTheirOwn) {
  const std::string device = Device("a");
  {
    Customer me(device);
    for (const auto& belonging : kBelongings) belonging.earn();
    LogInAs("anna");
    Account::Instance()->CallSocialLogout();
    Outside().social.account = Json::Object({{"id", "ben"}, {"name", "ben"}});
    Account::Instance()->SocialLoginButtonClick();
    ASSERT_TRUE(me.world.RunUntil([&] { return !me.player.UserId.empty(); }));
    Outside().orders.failNext.cloud = 2;  // the reading is under way; both writes fail
    me.world.Run(1.5);
    ASSERT_TRUE(IsOpen("FbLoginFail"));
    ExpectAll(false);
  }
  Customer me(device);
  ExpectAll(false);
  LogInAs("anna");
  ExpectAll(true);
}

// A value that is also kept in memory, and not read again, would be written back sooner or later.
TEST_F(Devices, WhoComesSecondFindsTheDeviceAsGoodAsNew) {
  const auto left = [&](const std::string& device, bool isShared) {
    {
      Traveller me(0, device);
      engine::wallClock().Fix(kEvening);
      me.Arrive();
      for (const auto& belonging : kBelongings) {
        if (isShared) belonging.earn();
      }
      me.world.Run(2);
      engine::store().SetText(Configure::user_id, "anna");
      LogInAs("ben");
      me.Tap("GoBtn", 15);
      TakeWhatComes(me);
    }
    std::map<std::string, std::string> values;
    for (const std::string& line : engine::Split(*engine::ReadFile(device + "/store"), '\n')) {
      const std::vector<std::string> parts = engine::Split(line, '\t');
      const bool isDrawn = line.find("task_id_") != line.npos || line.find("cloud_") != line.npos;
      if (parts.size() == 3 && !isDrawn && !Belongings::StaysWithDevice(parts[1]))
        values[parts[1]] = parts[2];
    }
    return values;
  };
  const auto fresh = left(Device("a"), false);
  fs::remove_all(folder / "cloud");
  EXPECT_THAT(left(Device("b"), true), testing::ContainerEq(fresh));
}

TEST_F(Devices, AFailureOfThePowerEmptiesNoDrawer) {
  const std::string device = Device("a");
  const Customer me(device);
  LogInAs("anna");
  LogInAs("ben");
  const fs::path drawer = fs::path(device) / "accounts" / engine::Md5("anna");
  EXPECT_TRUE(fs::exists(drawer) && synced.contains(drawer.string() + ".new"));
}

TEST_F(Devices, WithoutRoomForADrawerNothingChanges) {
  const std::string device = Device("a");
  Customer me(device);
  for (const auto& belonging : kBelongings) belonging.earn();
  LogInAs("anna");
  engine::WriteFile(device + "/accounts", "in the way");
  Account::Instance()->CallSocialLogout();
  Outside().social.account = Json::Object({{"id", "ben"}, {"name", "ben"}});
  LogIn();
  EXPECT_FALSE(support::TakeErrors().empty());
  EXPECT_TRUE(IsOpen("FbLoginFail"));
  ExpectAll(true);
}

TEST_F(Devices, ARewardThatIsOnItsWayGoesToWhoEarnedIt) {
  const std::string device = Device("a");
  {
    Traveller me(30, device);
    me.Rest();
    LogInAs("anna");
    me.Tap("GoBtn", 3);
    me.hand.Back();  // the gift for the first log-in
    me.world.Run(3);
    RewardPopups::Give("9#5000", OutputType::star);
    RewardPopups::Give("9#5000", OutputType::star);
    ASSERT_TRUE(me.Sees("NewGift(Clone)", 3));
    const int coins = me.player.playerCoin;
    LogInAs("ben");
    EXPECT_FALSE(SceneObject::Find("NewGift(Clone)"));
    me.Tap("GoBtn", 5);
    TakeWhatComes(me);
    EXPECT_LE(me.player.playerCoin, 50);
    LogInAs("anna");
    EXPECT_EQ(me.player.playerCoin, coins);
    me.Tap("GoBtn", 5);
    TakeWhatComes(me);
    EXPECT_EQ(me.player.playerCoin, coins + 10000);
  }
}

TEST_F(Devices, ACardWonWithoutANetworkIsSentLater) {
  const auto has = [&](int card) {
    return Json::Parse(Json::Parse(Copy("anna"))["puzzle_collect"].Text())["1"][fmt::format("puz_1_{}", card)]
               .Int() == 1;
  };
  const auto win = [](int card) {
    Player().SetPuzzleCollectByPos(1, card, 1);
    engine::world().Run(1);
  };
  const std::string device = Device("a");
  {
    Customer me(device);
    PlayTo(30, 100);
    LogInAs("anna");
    win(1);
    EXPECT_TRUE(has(1));
    engine::device().network = engine::Device::Network::None;
    win(2);
    EXPECT_FALSE(has(2));
    engine::device().network = engine::Device::Network::Local;
    me.world.Run(6);
    EXPECT_TRUE(has(2));
    engine::device().network = engine::Device::Network::None;
    win(3);
  }
  {
    Customer me(device);
    LogInAs("ben");
    EXPECT_FALSE(has(3));
  }
  Customer me(device);
  LogInAs("anna");
  me.world.Run(1);
  EXPECT_TRUE(has(3));
}

TEST_F(Devices, WhatIsClaimedOnceForEverIsClaimedOnAllDevices) {
  {
    Customer me(Device("a"));
    PlayTo(300, 100);
    LogInAs("anna");
    RungOf(11, 0).MarkClaimed(0);
    WinSilverChest();
    me.world.Run(1);
  }
  Customer me(Device("b"));
  LogInAs("anna");
  EXPECT_TRUE(HasSilverChest());
  EXPECT_TRUE(RungOf(11, 0).IsClaimed(0));
  EXPECT_FALSE(RungOf(11, 9).IsClaimed(0));
  EXPECT_GE(RungOf(11, 9).Collected(), RungOf(11, 9).needed);
}

// The map gives what came with the current level to whoever has not had it.
TEST_F(Devices, AGiftOfTheRoadComesOnce) {
  constexpr int kLevelWithHammers = 28;
  {
    Customer me(Device("a"));
    PlayTo(kLevelWithHammers, 100);
    LogInAs("anna");
  }
  Traveller me(0, Device("b"));
  me.Rest();
  LogInAs("anna");
  me.Tap("GoBtn", 15);
  EXPECT_TRUE(Traveller::StandsOn(kLevelWithHammers));
  EXPECT_EQ(me.player.singleBreaker, 0);
}

}  // namespace
