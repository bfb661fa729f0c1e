#include <gmock/gmock.h>

#include <fstream>

#include "board/AiManager.h"
#include "engine/device/Device.h"
#include "engine/files/DataFolder.h"
#include "engine/files/PrivateFolder.h"
#include "engine/outside/Links.h"
#include "engine/scene/Clock.h"
#include "map/Traveller.h"
#include "map/developer/AutoRun.h"
#include "map/developer/GMControl.h"
#include "play/GameManager.h"
#include "support/Log.h"

namespace {

struct Developer : Traveller {
  explicit Developer(const std::string& folder = {}) : Traveller(12, folder) {
    settings.versionDebug = Configure::debug_marker;
    Rest();
    Tap("GMBtn");
  }

  static void Write(std::string_view entry, std::string text) {
    SceneObject::Find(entry)->Get<engine::TextInput>()->text = std::move(text);
  }

  // The levels that begin until the run is over.
  std::vector<int> Watch(const std::function<void(GameManager&)>& end) {
    std::vector<int> begun;
    const auto running = [this] { return settings.AutoRunLevel || settings.AutoRunLevelTestPass; };
    Ref<GameManager> last;
    const auto another = [&] {
      return GameManager::current && !last && GameManager::current->GameMode == GameModes::Play;
    };
    while (world.RunUntil([&] { return another() || !running(); }, 600) && running() && begun.size() < 9) {
      last = GameManager::current.get();
      begun.push_back(LevelFactory::CurrentLevel);
      end(*last);
    }
    return begun;
  }
};

TEST(Developer, NothingReachesThePanelWithoutTheSetting) {
  Traveller me(12);
  me.Rest();
  me.Map().OpenGM();
  me.Tap("SettingBtn");
  for (int i = 0; i < 30; ++i) me.Tap("Version", 0);
  EXPECT_FALSE(me.Sees("GM(Clone)") || me.Sees("GMBtn") || me.Sees("DeveloperBtn"));

  engine::device().version = "1.0.999";
  for (int i = 0; i < 5; ++i) me.Tap("Version", 0);
  me.Tap("DeveloperBtn");
  EXPECT_TRUE(me.Sees("GM(Clone)"));
}

TEST(Developer, ThePanelGivesSetsAndStores) {
  Developer me;
  const int coins = me.player.playerCoin;
  for (const char* button : {"AddMoney", "TestClock", "NextDay", "NextDay", "ScreenTab", "SetFrameCustom"})
    me.Tap(button, 0);
  EXPECT_EQ(me.player.playerCoin, coins + 50000);
  EXPECT_EQ(me.settings.CustomTimeOffsetSeconds, 2 * 86400);
  EXPECT_EQ(engine::store().GetInt("string_frameratemode"), 45);
  me.Tap("Rate30", 0);
  EXPECT_EQ(engine::store().GetInt("string_frameratemode"), 30);

  me.Tap("JewelsTab", 0);
  for (const char* text : {"-7.5", "fast"}) {
    me.Write("drop_speed", text);
    me.Tap("OnClick_SetDropSpeed", 0);
    EXPECT_EQ(me.settings.drop_speed.y, -7.5f);
  }

  me.Tap("CommonTab", 0);
  for (const GMControl::Switch& each : GMControl::Switches()) {
    me.Write(each.entry, "8");
    SceneObject::Find(each.button)->Get<engine::Button>()->Press();
    EXPECT_EQ(me.settings.*each.value, 8) << each.name;
  }
  EXPECT_EQ(me.settings.maxLife, 8);
  EXPECT_EQ(engine::store().GetInt("string_s5_ab_maxlife"), 8);
  EXPECT_FALSE(engine::store().Has("string_s5_ab_level"));
}

TEST(Developer, ABadEntryStartsNoRun) {
  Developer me;
  me.Tap("LevelsTab", 0);
  me.Write("LevelStartText", "3");
  me.Write("FailText", "two");
  me.Tap("AutoRun");
  EXPECT_EQ(support::TakeErrors().size(), 1u);
  EXPECT_FALSE(me.settings.AutoRunLevel);
  EXPECT_EQ(me.player.openedLevel, 12);
}

TEST(Developer, TheBotPlaysItsRangeAndLeavesTheGameAsItWas) {
  const engine::PrivateFolder folder;
  {
    Developer me(folder.Path().string());
    const float gravity = me.settings.drop_gravity;
    me.Tap("LevelsTab", 0);
    me.Tap("Bot");
    for (const auto& [entry, text] : {std::pair("level_start", "2"),
                                      {"level_end", "3"},
                                      {"level_looptimes", "2"},
                                      {"level_Timetimes", "4"},
                                      {"effect_alone_priority", "6"}})
      me.Write(entry, text);
    for (const char* button : {"SaveRun", "SaveRanks", "StartTest"}) me.Tap(button, 0);
    EXPECT_THAT(me.Watch(&GameManager::GM_PassLevel), testing::ElementsAre(2, 3, 2, 3));
    EXPECT_EQ(me.settings.drop_gravity, gravity);
    EXPECT_EQ(engine::clock().Scale(), 1);
    EXPECT_THAT(engine::dataFolder().Read("levelLoop.txt").value_or(""),
                testing::HasSubstr("2  :   30  :   30 "))
        << "with the moves that were left";
  }
  const Traveller me(0, folder.Path().string());
  EXPECT_EQ(AiManager::instance()->LevelTime, "4");
  EXPECT_EQ(AiManager::instance()->MatchType5, "6");
}

TEST(Developer, APassTestGoesOnToTheNextLevelAfterALoss) {
  Developer me;
  me.settings.maxLevel = 4;
  me.Tap("LevelsTab", 0);
  me.Write("PassStartLevelText", "2");
  me.Tap("TestPass", 0);
  EXPECT_THAT(me.Watch(&GameManager::GM_FailLevel), testing::ElementsAre(2, 3, 4));
}

TEST(Developer, ARunTriesALostLevelAsOftenAsItIsTold) {
  Developer me;
  me.Tap("LevelsTab", 0);
  for (const auto& [entry, text] :
       {std::pair("LevelStartText", "2"), {"LevelEndText", "3"}, {"FailText", "2"}})
    me.Write(entry, text);
  me.Tap("AutoRun", 0);
  EXPECT_THAT(me.Watch([](GameManager& game) { game.OnMissionFailed(true); }),
              testing::ElementsAre(2, 2, 3, 3));
}

TEST(Developer, APassTestStaysInItsPartOfTheCatalogue) {
  const Traveller me(12);
  for (const auto& [start, first, last] :
       {std::tuple(7, 7, 4100), {9931, 9931, 10000}, {10001, 40001, 40100}}) {
    me.settings.LevelLoopCur = 3;
    EXPECT_TRUE(AutoRun::BeginPassTest(start));
    EXPECT_EQ(std::tuple(LevelFactory::CurrentLevel.get(), me.settings.LevelEnd, me.settings.LevelLoopCur),
              std::tuple(first, last, 0));
  }
  EXPECT_FALSE(AutoRun::BeginPassTest(40101));
}

TEST(Developer, ResultsCannotChangeTheirMail) {
  const engine::PrivateFolder folder;
  std::ofstream(folder.Path() / "settings.json") << R"({"links": {"level_test_mail": "levels@example.org"}})";
  Developer me(folder.Path().string());
  me.Tap("LevelsTab", 0);
  me.Tap("MailRuns", 0);
  engine::dataFolder().Write("levelLoop.txt", "1&cc=x?");
  me.Tap("MailRuns", 0);
  EXPECT_THAT(engine::links().Opened(), testing::ElementsAre(testing::EndsWith("&body=1%26cc%3Dx%3F")));
}

}  // namespace
