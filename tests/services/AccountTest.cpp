#include <fmt/format.h>
#include <gmock/gmock.h>
#include <sys/wait.h>

#include <csignal>

#include "engine/base/Codec.h"
#include "map/MapWindows.h"
#include "map/Traveller.h"
#include "services/Devices.h"
#include "services/social/SocialManager.h"
#include "shop/rewards/OwedRewards.h"
#include "support/Log.h"

namespace {

using engine::Json;
namespace fs = std::filesystem;

TEST_F(Devices, TheSecondContinuesTheGameOfTheFirst) {
  const auto logInAndGoOn = [](Traveller& me) {
    OpenWindow("UI/LevelMap/Setting/Social");
    me.world.Run(0.5);
    me.Tap("LogInBtn", 1.5);
    ASSERT_TRUE(me.Sees("FbLogin(Clone)"));
    me.Tap("GoBtn");
  };
  const auto all = [](GameData& player) {
    Json save;
    player.levelStatistics.erase(player.openedLevel);
    player.SetBasicParameters(save, false);
    return save.Write();
  };
  std::string first;
  {
    Traveller me(0, Device("a"));
    PlayTo(30, 700);
    me.player.ChooseMap = 2;
    me.Rest();
    logInAndGoOn(me);
    me.world.Run(3);
    me.hand.Back();  // takes the gift for the first log-in
    me.world.Run(3);
    EXPECT_EQ(Json::Parse(Copy())["player_coin"].Int(), 750);
    me.player.SaveRowBreaker(4);  // follows by itself
    first = all(me.player);

    const std::string token = SocialManager::current()->GetAccessToken();
    me.world.Run(0.1);
    for (const auto& file : fs::recursive_directory_iterator(folder.Path())) {
      if (file.is_regular_file()) EXPECT_EQ(engine::ReadFile(file)->find(token), std::string::npos) << file;
    }
    EXPECT_THAT(support::LogLines(), testing::Each(testing::Not(testing::HasSubstr(token))));

    me.Tap("LogOutBtn");
    const std::string copy = Copy();
    me.player.SavePlayerCoin(1);
    EXPECT_EQ(Copy(), copy);
  }
  {
    Traveller me(0, Device("b"));
    PlayTo(6, 10);
    me.Rest();
    logInAndGoOn(me);
    EXPECT_EQ(all(me.player), first);
    ASSERT_TRUE(me.world.RunUntil([] { return engine::scenes().Name() == "LevelMap 2"; }));
    me.world.Run(3);
    EXPECT_TRUE(Traveller::StandsOn(30));
    EXPECT_EQ(me.player.StarAllNumber, 59);
  }
  Customer again(Device("b"));
  EXPECT_EQ(all(again.player), first);
}

// Its run begins on each device by itself.
TEST_F(Devices, TheSecondGoesOnWithThePiggyBankOfTheFirst) {
  const auto open = [](Customer& me) {
    me.settings.UpdateSystemOpen(
        R"({"pig": {"level": 3, "end": "2037/12/31 23:59:59", "duration": 5, "interval": 2}})");
    return me.player.IsActivityOpen("pig");
  };
  {
    Customer me(Device("a"));
    PlayTo(30, 700);
    EXPECT_TRUE(open(me));
    me.player.SaveGoldenPigCoin(330);
    LogIn();
  }
  Customer me(Device("b"));
  LogIn();
  EXPECT_TRUE(open(me));
  EXPECT_EQ(me.player.goldenPigCoin, 330);
  engine::wallClock().Pass(engine::TimeSpan::Hours(5 * 24 + 1));
  EXPECT_FALSE(open(me));
  EXPECT_EQ(me.player.goldenPigCoin, 0);
}

// A purchase that is delivered late, a gift that is taken: the log-in may be at any of its steps.
TEST_F(Devices, WhatComesInTheMiddleOfALogInStays) {
  for (const bool isFirst : {true, false}) {
    for (int frame = 0; frame < 90; frame += 10) {
      SCOPED_TRACE(fmt::format("{} log-in, frame {}", isFirst ? "first" : "second", frame));
      fs::remove_all(folder.Path());
      if (!isFirst) {
        Customer me(Device("a"));
        PlayTo(30, 100);
        LogIn();
      }
      const std::string device = Device("a");
      {
        Customer me(device);
        if (isFirst) PlayTo(30, 100);
        Outside().orders.delay = 0.3f;
        Account::Instance()->SocialLoginButtonClick();
        for (int passed = 0; passed < frame; ++passed) me.world.Step();
        me.player.EarnPlayerCoin(5000);
        me.world.Run(4);
        EXPECT_TRUE(Account::IsLoggedIn());
        EXPECT_EQ(me.player.playerCoin, 5100);
        EXPECT_EQ(Json::Parse(Copy())["player_coin"].Int(), 5100);
      }
      Customer again(device);
      LogIn();
      EXPECT_EQ(again.player.playerCoin, 5100);
    }
  }
}

TEST_F(Devices, TheSaveGoesTheWayOfItsRow) {
  constexpr int kHere = 100, kThere = 900, kFresh = 0;  // coins
  const struct {
    int local;
    std::string stored;
    int cloud;  // 0: there is no copy
    int level, coins, gift;
  } rows[] = {
      {1, "", 0, 1, kHere, 1},           {1, "", 1, 1, kThere, 0},          {1, "other", 9, 9, kThere, 0},
      {30, "", 0, 30, kHere, 1},         {30, "player", 0, 30, kHere, 1},   {30, "other", 0, 1, kFresh, 1},
      {30, "", 30, 30, kHere, 0},        {30, "", 31, 31, kThere, 0},       {30, "player", 25, 30, kHere, 0},
      {30, "player", 30, 30, kThere, 0}, {30, "player", 31, 31, kThere, 0}, {30, "other", 10, 10, kThere, 0},
  };
  for (const auto& row : rows) {
    SCOPED_TRACE(fmt::format("local {}, stored '{}', cloud {}", row.local, row.stored, row.cloud));
    SetCopy(row.cloud == 0 ? " " : CopyOfAGame(row.cloud, kThere));
    fs::remove_all(folder / "a");
    Customer me(Device("a"));
    PlayTo(row.local, kHere);
    engine::store().SetText("user_id", row.stored);
    LogIn();
    EXPECT_TRUE(IsOpen("FbLogin") && !IsOpen("LoadingBg"));
    EXPECT_EQ(Progress(), fmt::format("level {}, coins {}, score {}", row.level, row.coins,
                                      row.level > 1 ? row.coins + 1 : 0));
    EXPECT_EQ(me.player.GetLevelScore(row.level + 1), 0);
    const Json copy = Json::Parse(Copy());
    EXPECT_EQ(copy["file_version"].Int(), 4);
    EXPECT_EQ(copy["opened_level"].Int(), row.level);
    EXPECT_EQ(copy["player_coin"].Int(), row.coins);
    EXPECT_EQ(engine::store().GetText("user_id"), "player");
    EXPECT_EQ(engine::store().GetInt("fb_first_loading"), row.gift);
  }
}

TEST_F(Devices, AnUploadThatFailsDoesNotTurnTheNextTieIntoADownload) {
  SetCopy(CopyOfAGame(30, 900));
  Customer me(Device("a"));
  PlayTo(30, 100);
  Account::Instance()->SocialLoginButtonClick();
  ASSERT_TRUE(me.world.RunUntil([&] { return !me.player.UserId.empty(); }));
  Outside().orders.failNext.cloud = 2;  // the reading is under way; both writes fail
  me.world.Run(1.5);
  ASSERT_TRUE(IsOpen("FbLoginFail"));
  LogIn();
  EXPECT_EQ(Progress(), "level 30, coins 100, score 101");
  EXPECT_EQ(Json::Parse(Copy())["player_coin"].Int(), 100);
}

TEST_F(Devices, AtTheSameLevelTheCopyWinsOnlyIfAnotherDeviceHasChangedIt) {
  // Coins are earned before the log-in and after it. Gives those that the log-in leaves.
  const auto visit = [&](const std::string& device, int before, int after, bool losesNetwork = false) {
    Customer me(Device(device));
    if (device == "a" && me.player.openedLevel < 30) PlayTo(30, 0);
    me.player.EarnPlayerCoin(before);
    LogIn();
    const int coins = me.player.playerCoin;
    Outside().orders.failNext.cloud = losesNetwork ? 100 : 0;
    me.player.EarnPlayerCoin(after);
    me.world.Run(1);
    return coins;
  };
  EXPECT_EQ(visit("a", 100, 10), 100);
  EXPECT_EQ(visit("a", 1000, 10, true), 1110);
  EXPECT_EQ(visit("a", 0, 0), 1120);
  EXPECT_EQ(visit("b", 0, 0), 1120);
  EXPECT_EQ(visit("b", 500, 1), 1620);
  EXPECT_EQ(visit("a", 0, 0), 1621);
}

// Logged in on the map of level 30, and then another device is played.
struct LeftOpen : Traveller {
  explicit LeftOpen(const std::string& folder) : Traveller(30, folder) {
    SettingsAt(kEvening);
    Arrive();
    LogIn();
    while (!MapWindows::NoneOpen()) {
      hand.Back();
      world.Run(0.5);
    }
  }
};

TEST_F(Devices, AGameThatWasLeftOpenWritesNothingOverAnothers) {
  const std::string other = Json::Parse(CopyOfAGame(40, 900)).Set("revision", "other:1:").Write();
  LeftOpen me(Device("a"));
  const auto earnLater = [&me] {
    engine::wallClock().Pass(engine::TimeSpan::Hours(30));
    me.player.EarnPlayerCoin(5);
    me.world.Run(1);
  };
  earnLater();
  EXPECT_EQ(Json::Parse(Copy())["player_coin"].Int(), me.player.playerCoin);
  SetCopy(other);
  earnLater();
  EXPECT_EQ(Copy(), other);
  EXPECT_FALSE(Account::IsLoggedIn());
  me.Tap("LogInBtn", 1.5);
  EXPECT_THAT(Progress(), testing::StartsWith("level 40, coins 900"));
}

// What was bought there would be lost with the first level that is won here.
TEST_F(Devices, WhoComesBackToAnOpenGameIsAskedToLogInBeforePlayingOn) {
  const std::string other = Json::Parse(CopyOfAGame(30, 900)).Set("revision", "other:1:").Write();
  for (const bool wasMinimised : {false, true}) {
    LeftOpen me(Device(wasMinimised ? "a" : "b"));
    SetCopy(other);
    engine::wallClock().Pass(engine::TimeSpan::Hours(1));
    if (wasMinimised) {
      me.world.Pause();
      me.world.Resume();
    }
    me.world.Run(wasMinimised ? 1 : 6);
    me.Tap("LogInBtn", 1.5);
    EXPECT_THAT(Progress(), testing::StartsWith("level 30, coins 900"));
  }
}

// Each change would ask for itself, every five seconds until the network is back.
TEST_F(Devices, HoweverMuchWaitsForTheNetworkOnlyOneTriesAgain) {
  Customer me(Device("a"));
  PlayTo(30, 100);
  LogIn();
  int& failures = Outside().orders.failNext.cloud = 1000;
  for (int change = 0; change < 20; ++change) {
    engine::wallClock().Pass(engine::TimeSpan::Minutes(2));
    me.player.EarnPlayerCoin(5);
    me.world.Run(1);
  }
  const int before = failures;
  me.world.Run(10);
  EXPECT_LE(before - failures, 4);
  failures = 0;
  me.world.Run(6);
  EXPECT_EQ(Json::Parse(Copy())["player_coin"].Int(), 200);
}

TEST_F(Devices, ACopyThatIsBehindNeverTakesLevelsBack) {
  const std::string other = Json::Parse(CopyOfAGame(11, 900)).Set("revision", "other:1:").Write();
  for (const bool again : {false, true}) {
    Customer me(Device("a"));
    if (again) SetCopy(other);
    if (!again) PlayTo(30, 100);
    LogIn();
    EXPECT_EQ(Progress(), "level 30, coins 100, score 101");
    EXPECT_EQ(Json::Parse(Copy())["player_coin"].Int(), 100);
  }
}

// The window is closed before the last answer, or the device is killed.
TEST_F(Devices, WhatWasBoughtSinceTheLastLogInIsKept) {
  {
    Customer me(Device("a"));
    PlayTo(30, 100);
    me.player.SaveWinbuffCoin(3);
    LogIn();
    me.player.SaveWinbuffCoin(0);  // a level begins
  }
  Customer me(Device("a"));
  me.player.EarnPlayerCoin(5000);
  LogIn();
  EXPECT_EQ(me.player.playerCoin, 5100);
}

TEST_F(Devices, ALogInAloneChangesNothingForTheOthers) {
  {
    Customer me(Device("a"));
    PlayTo(30, 100);
    me.player.SaveFirstLoading(1);
    LogIn();
    me.player.SaveRowBreaker(2);
    me.world.Run(1);
  }
  {
    Customer me(Device("a"));
    me.player.EarnPlayerCoin(5000);
  }
  const std::string copy = Copy();
  {
    Traveller me(0, Device("b"));
    me.Rest();
    LogIn();
    me.Tap("GoBtn");
    me.world.Run(20);
    EXPECT_EQ(Progress(), "level 30, coins 100, score 101");
    EXPECT_EQ(me.player.rowBreaker, 2);
  }
  EXPECT_EQ(Copy(), copy);
  Customer me(Device("a"));
  LogIn();
  EXPECT_EQ(me.player.playerCoin, 5100);
  EXPECT_EQ(me.player.rowBreaker, 2);
}

TEST_F(Devices, ALogInThatIsNeverAnsweredCanBeTriedAgain) {
  Customer me(Device("a"));
  Outside().orders.delay = 1e6f;
  LogIn();
  me.world.Run(20);
  Outside().orders.delay = 0.1f;
  LogIn();
  EXPECT_TRUE(Account::IsLoggedIn());
}

TEST_F(Devices, WhatAnotherWritesDuringALogInStays) {
  for (const bool hasBought : {false, true}) {
    fs::remove_all(folder / "a");
    SetCopy(CopyOfAGame(30, 100));
    const std::string other = CopyOfAGame(30, 900);
    {
      Customer me(Device("a"));
      LogIn();
      if (hasBought) me.player.SaveRowBreaker(7);
    }
    {
      Customer me(Device("a"));
      if (hasBought) me.player.SaveRowBreaker(8);
      Account::Instance()->SocialLoginButtonClick();
      ASSERT_TRUE(me.world.RunUntil([&] { return !me.player.UserId.empty(); }));
      SetCopy(other);  // the reading is under way
      me.world.Run(1.5);
    }
    Customer me(Device("a"));
    LogIn();
    EXPECT_EQ(me.player.playerCoin, 900);
    EXPECT_EQ(me.player.rowBreaker, hasBought ? 8 : 0);
  }
}

// Former versions kept a digest of each value whose writing was confirmed.
TEST_F(Devices, AnUpdateOfTheGameLosesNothing) {
  const struct {
    std::string key, value;  // in the cloud, since the last confirmed writing
    int coins;
  } rows[] = {
      {"", "", 5100},
      {"winbuff_coin", "0", 5100},    // this device's last write
      {"player_coin", "60", 5100},    // the same
      {"game_info", "", 5100},        // another's packing
      {"player_coin", "7000", 7000},  // another's winnings
      {"row_breaker", "9", 100},
  };
  for (const auto& row : rows) {
    SCOPED_TRACE(row.key + " " + row.value);
    fs::remove_all(folder / "a");
    Customer me(Device("a"));
    PlayTo(30, 100);
    me.player.SaveWinbuffCoin(3);
    Json copy = me.player.PrepareGameData();
    engine::store().SetText("user_id", "player");
    for (const auto& [key, value] : copy.Members())
      engine::store().SetText("cloud_mark:" + key, engine::Md5(value.Text()));
    me.player.SaveWinbuffCoin(0);
    me.player.EarnPlayerCoin(5000);
    if (row.key == "game_info")
      copy.Set(row.key, me.player.GameInfoDataString());
    else if (!row.key.empty())
      copy.Set(row.key, row.value);
    SetCopy(copy.Write());
    LogIn();
    EXPECT_EQ(me.player.playerCoin, row.coins);
    EXPECT_FALSE(engine::store().Has("cloud_mark:player_coin"));
  }
}

TEST_F(Devices, NoCardIsLostBetweenThemAndNoneGoesToAnotherAccount) {
  const auto visit = [&](const std::string& device, int level, int newCard, std::string_view owner = {}) {
    Customer me(Device(device));
    PlayTo(level, 100);
    me.player.SetPuzzleCollectByPos(1, newCard, 1);
    if (!owner.empty()) engine::store().SetText("user_id", owner);
    LogIn();
    std::string cards;
    for (int card = 1; card <= 4; ++card) cards += std::to_string(me.player.GetPuzzleCollectByPos(1, card));
    return cards;
  };
  EXPECT_EQ(visit("a", 30, 1), "1000");
  EXPECT_EQ(visit("b", 6, 2), "1100");
  EXPECT_EQ(visit("a", 30, 3), "1110");
  EXPECT_EQ(visit("c", 40, 4, "other"), "1110");
}

// Or the account would never get the reward.
TEST_F(Devices, AClaimStaysOnlyWithTheGameThatGotItsGoods) {
  const auto visit = [&](const std::string& device, int level, const std::string& claim) {
    Customer me(Device(device));
    if (level > 0) PlayTo(level, 100);
    if (!claim.empty()) engine::store().SetInt(claim, 1);
    LogIn();
    std::string claims;
    for (const std::string mark : {"collect01-1", "collect01-2", "silver_chest_opened_40"})
      claims += std::to_string(engine::store().GetInt(mark));
    return claims;
  };
  EXPECT_EQ(visit("a", 60, "collect01-1"), "100");
  EXPECT_EQ(visit("b", 50, "silver_chest_opened_40"), "100") << "a guest who is behind";
  EXPECT_EQ(visit("b", 0, "collect01-2"), "110");
  EXPECT_EQ(visit("a", 0, ""), "110");
  EXPECT_EQ(visit("c", 70, "silver_chest_opened_40"), "001") << "a guest who is ahead";
  EXPECT_EQ(visit("a", 0, ""), "001");
}

TEST_F(Devices, AStrangeCopyCostsNothing) {
  const std::string kept = "level 30, coins 100, score 101";
  const std::string old =
      R"("first_loading":1,"single_breaker":2,"row_breaker":0,"column_breaker":0,"rainbow_breaker":0,)";
  const struct {
    std::string copy, window, progress;
  } rows[] = {
      {R"({"opened_level":40,"player_c)", "FbLoginFail", kept},
      {"[40]", "FbLoginFail", kept},
      {R"({"opened_level":"many"})", "FbLoginFail", kept},
      {R"({"opened_level":2000000000})", "FbLoginFail", kept},
      {"{" + old + R"("opened_level":40,"player_coin":"x"})", "FbLoginFail", kept},
      {R"({"file_version":4,"opened_level":40,"game_info":"AAAA"})", "FbLoginFail", kept},
      {R"({"file_version":5,"opened_level":40})", "ErrorShow", kept},
      {R"({"opened_level":30})", "FbLogin", kept},
      {R"({"player_coin":5})", "FbLogin", kept},
      {"{" + old + R"("opened_level":"40","player_coin":"7"})", "FbLogin", "level 40, coins 7, score 1000"},
  };
  for (const auto& row : rows) {
    SCOPED_TRACE(row.copy);
    SetCopy(row.copy);
    fs::remove_all(folder / "a");
    Customer me(Device("a"));
    PlayTo(30, 100);
    engine::store().SetText("user_id", "player");
    LogIn();
    EXPECT_TRUE(IsOpen(row.window));
    EXPECT_EQ(Progress(), row.progress);
    me.player.SavePlayerCoin(1);
    me.world.Step();
    EXPECT_EQ(Copy() == row.copy, row.window != "FbLogin");
    support::TakeErrors();
  }
}

TEST_F(Devices, TheSaveOfANewerGameStaysOutOfTheCloud) {
  Customer me(Device("a"));
  me.player.FileVersionType = "update_version";
  LogIn();
  EXPECT_TRUE(IsOpen("ErrorShow"));
  EXPECT_FALSE(fs::exists(CopyFile()));
}

TEST_F(Devices, AGameThatIsKilledWhileTheAccountChangesMixesNothing) {
  const std::string first = CopyOfAGame(30, 100), second = CopyOfAGame(10, 900);
  engine::WriteFile(CopyFile("first"), first);
  for (int frames = 15; frames <= 30; ++frames) {
    SCOPED_TRACE(frames);
    SetCopy(second);
    fs::remove_all(folder / "a");
    const pid_t child = fork();
    if (child == 0) {
      Customer me(Device("a"));
      PlayTo(30, 100);
      OwedRewards::Add("9#5", EnumAll::OutputType::star);
      engine::store().SetText("user_id", "first");
      Account::Instance()->SocialLoginButtonClick();
      for (int i = 0; i < frames; ++i) me.world.Step();
      raise(SIGKILL);
    }
    waitpid(child, nullptr, 0);
    Customer me(Device("a"));
    const std::string owner = engine::store().GetText("user_id");
    EXPECT_EQ(OwedRewards::All().size(), owner == "first");
    if (frames == 15 || frames == 30) EXPECT_EQ(owner, frames == 15 ? "first" : "player");
    EXPECT_EQ(Progress(),
              owner == "first" ? "level 30, coins 100, score 101" : "level 10, coins 900, score 901");
    LogIn();
    EXPECT_EQ(Progress(), "level 10, coins 900, score 901");
    EXPECT_EQ(Copy("first"), first);
    EXPECT_TRUE(OwedRewards::All().empty());
    LogInAs("first");
    EXPECT_EQ(OwedRewards::All().size(), 1);
  }
}

TEST_F(Devices, AGameThatIsKilledWhileItsSaveGoesUpLosesNothing) {
  Json other = Json::Parse(CopyOfAGame(30, 900));
  other.Set("claims", "collect01-1");
  for (int frames = 18; frames <= 36; frames += 3) {
    for (const bool startsOver : {false, true}) {
      SCOPED_TRACE(fmt::format("{} frames, starts over: {}", frames, startsOver));
      SetCopy(startsOver ? "" : other.Write());
      fs::remove_all(folder / "a");
      const pid_t child = fork();
      if (child == 0) {
        Customer me(Device("a"));
        PlayTo(30, 100);
        engine::store().SetText("user_id", startsOver ? "first" : "");
        Account::Instance()->SocialLoginButtonClick();
        for (int i = 0; i < frames; ++i) me.world.Step();
        raise(SIGKILL);
      }
      waitpid(child, nullptr, 0);
      Customer me(Device("a"));
      LogIn();
      EXPECT_EQ(Progress(), startsOver ? "level 1, coins 0, score 0" : "level 30, coins 100, score 101");
      EXPECT_EQ(Json::Parse(Copy())["player_coin"].Int(), me.player.playerCoin);
      EXPECT_EQ(engine::store().GetInt("fb_first_loading"), startsOver ? 1 : 0);  // the gift for it
      EXPECT_EQ(engine::store().GetInt("collect01-1"), 0) << "a claim without its goods";
    }
  }
}

TEST(LogIn, IsTriedThreeTimesAndNeverHoldsTheGame) {
  const struct {
    std::string name;
    void (*trouble)();
    std::string window;
    double after;
  } rows[] = {
      {"twice", [] { Outside().orders.failNext.cloud = 2; }, "FbLogin", 4},
      {"three times", [] { Outside().orders.failNext.cloud = 3; }, "FbLoginFail", 4},
      {"declined", [] { Outside().social.declines = true; }, "FbLoginFail", 0},
      {"cancelled", [] { Outside().cloud.cancelsSignIn = true; }, "FbLoginFail", 5},
      {"slow", [] { Outside().orders.delay = 15; }, "FbLoginFail", 50},
      {"no cloud", [] { engine::services().cloud = nullptr; }, "FbLoginFail", 0},
      {"no network", [] { engine::services().social = nullptr; }, "FbLoginFail", 0},
  };
  for (const auto& row : rows) {
    SCOPED_TRACE(row.name);
    Customer me;
    row.trouble();
    Account::Instance()->SocialLoginButtonClick();
    me.world.Run(row.after);
    EXPECT_FALSE(IsOpen(row.window));
    me.world.Run(1.5);
    EXPECT_TRUE(IsOpen(row.window) && !IsOpen("LoadingBg"));
    me.world.Run(40);
    EXPECT_EQ(Account::IsLoggedIn(), row.window == "FbLogin");
    EXPECT_EQ(SocialManager::current()->IsLoggedIn(), row.window == "FbLogin");
  }
}

}  // namespace
