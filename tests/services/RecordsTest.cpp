#include <fmt/format.h>

#include <chrono>

#include "board/Level.h"
#include "board/LevelFactory.h"
#include "core/windows/PopupOpener.h"
#include "engine/device/Device.h"
#include "engine/files/Files.h"
#include "engine/files/PrivateFolder.h"
#include "engine/outside/Web.h"
#include "engine/scene/Scenes.h"
#include "play/GameManager.h"
#include "services/LogServer.h"
#include "shop/Customer.h"
#include "state/reports/UserData.h"
#include "support/Mode.h"

namespace {

using EnumAll::ITEM_ID;
using EnumAll::OutputType;
using testing::ElementsAre;

class Records : public testing::Test {
 protected:
  Records() {
    engine::web().UseNetwork();
    engine::device().id = "D";
    me.settings.BundleVersion.clear();
    player.UserDataSendFailList.clear();
    player.openedLevel = 12;
  }

  std::string Folder() const {
    engine::WriteFile(folder / "settings.json", R"({"web":{"log":")" + server.address + R"("}})",
                      engine::Power::StaysOn);
    return folder.Path();
  }

  // Until nothing is on its way.
  void Settle() {
    const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(20);
    while (player.IsSending() && std::chrono::steady_clock::now() < end) {
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
      me.world.Step();
    }
  }
  void Give(int coins) {
    player.SendOutput(OutputType::star, ITEM_ID::Gold, coins);
    Settle();
  }
  std::vector<int> CoinsThatArrived() {
    std::vector<int> coins;
    for (const std::string& record : server.Take())
      coins.push_back(engine::ToInt(engine::Json::Parse(record)["items"].Text().substr(2)));
    return coins;
  }

  static std::string Record(std::string_view message, int level, std::string_view type,
                            std::string_view rest = {}) {
    return fmt::format(
        R"({{"message":"{}","version":"1.0.0","level":"{}","type":"{}","id":"D","platform":"20001"{}{}}})",
        message, level == 0 ? "" : std::to_string(level), type, rest.empty() ? "" : ",", rest);
  }

  LogServer server;
  engine::PrivateFolder folder;
  Customer me{Folder()};
  GameData& player = me.player;
};

TEST_F(Records, EachKindArrivesInItsShape) {
  server.ComeUp();
  player.playerCoin = 250, player.rowBreaker = 2, player.winbuffCoin = 2;
  me.settings.StarLevel = 4;
  me.settings.registerDateTime = "then";
  const struct {
    std::function<void()> send;
    std::string record;
  } rows[] = {
      {[&] { player.SendUserLoginData(true); },
       Record(
           "Login", 12, "Login",
           R"("fblogin":"1","items":"3,0:4,2:5,0:6,0:31,0:0,0:1,0:2,0:7,250:8,5:1008,0:1000,0:1001,0:1002,0:)"
           R"(34,0:32,0:36,0:37,1:38,0:39,0:42,0")")},
      {[&] {
         UserStartData data("Start", "Start", "K", "7", {1, 0, 0, 1});
         player.SendUserStartDataToWeb(data);
       },
       Record("Start", 7, "Start", R"("key":"K","item1":"1","item2":"0","item3":"0","item4":"1")")},
      {[&] { player.StartSendUserDataToWebCo(std::make_shared<UserPauseData>()); },
       Record("", 0, "", R"("key":"")")},
      {[&] { player.StartSendUserDataToWebCo(std::make_shared<UserOpinionOpenData>()); },
       Record("Opinion", 12, "Open")},
      {[&] { player.StartSendUserDataToWebCo(std::make_shared<UserOpinionCancelData>()); },
       Record("Opinion", 12, "Cancel", R"("star":"4")")},
      {[&] { player.StartSendUserDataToWebCo(std::make_shared<UserOpinionData>("2", "1")); },
       Record("Opinion", 12, "Opinion", R"("choice":"2","star":"4","flag":"1")")},
      {[&] { player.SendUserAdData(2); }, Record("Ad", 12, "Insert")},
      {[&] { player.LogEventCloudWithError("a \"b\" & ü\n"); },
       Record("Error", 100012, "Error", R"("register":"then","season":"0","log":"a \"b\" & ü\n")")},
      {[&] { player.SendPayToWeb("1.99", "P"); },
       Record(
           "Pay", 12, "Pay",
           R"("fblogin":"0","gold":"250","life":"5","items":"0:2:0:0:0:0:0:0","money":"1.99","payid":"P")")},
      {[&] { player.SendConsume(1, 9, ITEM_ID::Item1, 2); }, Record("Consume", 9, "1", R"("items":"3,2")")},
      {[&] { player.SendOutput(OutputType::star, ITEM_ID::LifeInfinite1, 1); },
       Record("Output", 12, "5", R"("items":"1008,60")")},
      {[&] { Rewards::Grant("11#2", OutputType::star); }, Record("Output", 12, "5", R"("items":"1008,120")")},
      {[&] { player.SendOutput(OutputType::ad, ITEM_ID::Gold, 60000, 3); },
       Record("Output", 3, "1", R"("items":"7,0")")},
      {[&] { UserEventHandle::SendAdEvent(UserEventHandle::AdEventStep::InitSuc, ""); },
       Record("Event", 0, "Step", R"("eventname":"AdEvent","step":"1","otherinfo":"")")},
  };
  for (const auto& row : rows) {
    row.send();
    row.send();  // the same text again is dropped
    Settle();
    EXPECT_THAT(server.Take(), ElementsAre(row.record));
  }
}

TEST_F(Records, ALevelTellsHowItEnded) {
  server.ComeUp();
  LevelFactory::CurrentLevel = 12;
  engine::scenes().Load("PlayNew");
  me.world.Run(0.1);
  Settle();
  server.Take();
  GameManager& game = *GameManager::current;
  Level& level = *game.level;
  level.ObstacleNum = -3, level.ObstacleNum2 = 5, level.ObstacleNum3 = 0, level.ObstacleNum4 = 2;
  game.UseItemNum[1] = 3;
  game.UserLevelEnd->random = "7";
  const auto end = [](std::string_view type, std::string_view middle, std::string_view ad) {
    return Record(
        "End", 12, type,
        fmt::format(
            R"("preitem1":"0","preitem2":"0","preitem3":"0","preitem4":"0",{},"item1":"0","item2":"3",)"
            R"("item3":"0","item4":"0","item5":"0","item6":"0","item7":"0","item8":"0","first":"{}",)"
            R"("random":"7","ad":"{}")",
            middle, type == "Win" ? 3 : 1, ad));
  };
  const std::string life = Record("Consume", 12, "1", R"("items":"8,1")");

  me.settings.AdLevelRevenueTotal = 1500;
  game.UserStartTime = engine::wallClock().Utc() - engine::TimeSpan::Seconds(3725);
  player.SendLevelEndData();
  Settle();
  EXPECT_THAT(
      server.Take(),
      testing::UnorderedElementsAre(
          end("Loser",
              R"("dtime":"125","step":"0","star":"1","score":"0","target1":"0","target2":"5","target3":"0","target4":"2")",
              "1500"),
          life));
  EXPECT_EQ(engine::store().GetInt("string_level_first_in"), 12);

  player.SendUserQuitLevelToWeb();
  Settle();
  EXPECT_THAT(
      server.Take(),
      testing::UnorderedElementsAre(
          end("Quit",
              R"("dtime":"","step":"0","star":"0","score":"0","target1":"0","target2":"0","target3":"0","target4":"0")",
              "0"),
          life));

  game.btime = 4000;
  game.UseStepNum = 9;
  AnyMode::Set(GameModes::LevelCleared);
  game.LevelEndWindowPopup->OpenPopup(true, "CanvasH", true);
  Settle();
  EXPECT_THAT(
      server.Take(),
      testing::Contains(end(
          "Win",
          R"("dtime":"10","step":"9","star":"1","score":"0","target1":"0","target2":"0","target3":"0","target4":"")",
          "0")));
}

TEST_F(Records, GoodsThatAPopupOnlyShowsAreNotReportedAgain) {
  server.ComeUp();
  RewardPopups::OpenNewGift()->SetCommonInfo("9#1000", OutputType::cashShop, {.isNowAddCoin = true});
  me.TakeRewards();
  Give(5);
  EXPECT_THAT(CoinsThatArrived(), testing::ElementsAre(5));
}

TEST_F(Records, WhatFailedArrivesWhenTheServerIsBack) {
  for (int coins = 1; coins <= 7; ++coins) Give(coins);  // it is down
  server.ComeUp();
  server.Answer(500);
  for (int coins = 8; coins <= 13; ++coins) Give(coins);
  EXPECT_FALSE(player.isInternetAvailable);

  server.Answer(0);
  player.SendOutput(OutputType::star, ITEM_ID::Gold, 14);
  me.world.Run(5);  // the game goes on while it is silent
  server.Answer(200);
  Settle();
  EXPECT_THAT(CoinsThatArrived(), ElementsAre(14, 13, 12, 11, 10, 9, 8, 7, 6, 5, 4));
  Give(15);
  EXPECT_THAT(CoinsThatArrived(), ElementsAre(15, 3, 2, 1));
  EXPECT_TRUE(player.isInternetAvailable);
}

TEST_F(Records, RunsSideBySideLoseAndRepeatNothing) {
  Give(1);
  for (int coins = 2; coins <= 4; ++coins) player.SendOutput(OutputType::star, ITEM_ID::Gold, coins);
  Settle();
  server.ComeUp();
  for (int coins = 5; coins <= 7; ++coins) player.SendOutput(OutputType::star, ITEM_ID::Gold, coins);
  Settle();
  EXPECT_THAT(CoinsThatArrived(), testing::UnorderedElementsAre(1, 2, 3, 4, 5, 6, 7));
}

TEST_F(Records, TheListIsBounded) {
  engine::device().network = engine::Device::Network::None;
  for (int coins = 1; coins <= 60; ++coins) Give(coins);
  EXPECT_EQ(player.UserDataSendFailList.size(), 50u);
  engine::device().network = engine::Device::Network::Local;
  engine::web().AnswerWith([](const engine::WebRequest&) { return engine::WebPage{.status = 500}; });
  for (int error = 0; error < 600; ++error) player.LogEventCloudWithError(std::to_string(error));
  Settle();
  EXPECT_EQ(player.UserDataSendFailList.size(), 500u);
}

TEST(NoRecords, WithoutAnAddress) {
  Customer me;
  me.player.SendUserLoginData(false);
  me.world.Run(1);
  EXPECT_TRUE(engine::web().Asked().empty() && me.player.UserDataSendFailList.empty());
}

}  // namespace
