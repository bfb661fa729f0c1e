#include <fmt/format.h>

#include <cstdlib>
#include <filesystem>

#include "engine/base/Random.h"
#include "engine/device/Input.h"
#include "engine/draw/Camera.h"
#include "engine/files/PrivateFolder.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/streak/WinBuffBtnControl.h"
#include "hud/result/FlyGold.h"
#include "map/Traveller.h"
#include "play/GameManager.h"
#include "state/ChosenLevel.h"

namespace {

TEST(Pass, StarsAndCoinsFlyTheFigureHopsAndTheNextLevelOpens) {
  for (int stars = 1; stars <= 3; ++stars) {
    Traveller me(5);
    me.Win(5, stars);
    me.Arrive();
    EXPECT_TRUE(me.StandsOn(5));
    EXPECT_EQ(me.Map().starText->text, "4");
    EXPECT_EQ(me.Map().coinText->text, "0");
    EXPECT_EQ(me.Map().NodeOf(5)->star1->sprite, "ui/star_empty");
    me.Tap("4", 0.1);
    me.Tap("4", 0.1);
    EXPECT_FALSE(ObjectivesNewControl::IsOpen()) << "not before the show has ended";

    ASSERT_TRUE(me.Sees("ObjectivesNew(Clone)", 10));
    EXPECT_EQ(LevelFactory::CurrentLevel, 6);
    EXPECT_TRUE(me.StandsOn(6));
    EXPECT_EQ(me.Map().starText->text, std::to_string(4 + stars));
    EXPECT_EQ(me.Map().coinText->text, stars == 3 ? "50" : "0");
    EXPECT_EQ(me.Map().NodeOf(5)->star2->sprite, stars > 1 ? "ui/star_full" : "ui/star_empty");
    EXPECT_FALSE(Pass::IsUnderWay() || engine::store().Has(Configure::string_cur_pass_level));
  }
}

// Nobody waits for what has landed already, or for coins that the result has shown.
TEST(Pass, TheFigureHopsOnAsSoonAsTheStarsAreInTheirChest) {
  for (const int stars : {1, 3}) {  // three bring coins, too, which fly before them
    Traveller me(5);
    me.Win(5, stars);
    me.Arrive();
    const auto haveLanded = [&] { return me.Map().starText->text == std::to_string(4 + stars); };
    ASSERT_TRUE(me.world.RunUntil(haveLanded, 8));
    EXPECT_TRUE(me.StandsOn(5));
    EXPECT_TRUE(me.world.RunUntil([&] { return !me.StandsOn(5); }, 1.2)) << stars;
  }
}

TEST(Pass, TheStarsComeAsSoonAsTheLastCoinHasLeftTheLevel) {
  Traveller me(5);
  me.Win(5, 3);
  me.Arrive();
  ASSERT_TRUE(me.world.RunUntil([&] { return me.Map().LevelStarsEffectTemplate->ActiveInScene(); }, 3));
  EXPECT_TRUE(me.Map().scrollContent->GetAllInChildren<FlyGold>().empty()) << "it is in their way";
  EXPECT_NE(me.Map().coinText->text, "50") << "nobody waits until it has landed";
}

TEST(Pass, ASeasonThatBeginsAndAFestivalThatEndsWaitForTheStars) {
  for (const auto& [level, window] :
       {std::pair{53, "SeasonBuy(Clone)"}, {92, "CollectActivityWindow2(Clone)"}}) {
    Traveller me(level);
    me.settings.s5_ab_season = level == 53;
    me.player.SaveFestivalCollect(57);
    me.settings.CurCollectId = me.settings.DropCollectInfo.Id;
    me.settings.DropCollectInfo.EndTime = me.settings.DropCollectInfo.StartTime;
    me.Win(level, 3);
    me.Arrive();
    ASSERT_TRUE(me.Sees(window, 10)) << window;
    EXPECT_EQ(me.Map().coinText->text, "50") << window;
    EXPECT_EQ(me.Map().starText->text, std::to_string(level + 2)) << window;
    me.world.Run(2);
    EXPECT_TRUE(me.StandsOn(level)) << "and the rest of the show for the player";
  }
}

TEST(Pass, AtAChaptersEndTheFigureWalksIntoTheNextLand) {
  Traveller me(40);
  me.player.returnMap = false;
  me.Win(40, 3);
  me.Arrive();
  EXPECT_LT(me.Map().scrollContent->LocalPosition().y, -2000) << "the player looks at the last level";
  EXPECT_FALSE(me.Sees("FoundTargetBtn")) << "the figure is in sight";
  ASSERT_TRUE(me.world.RunUntil([] { return engine::scenes().Name() == "LevelMap 3"; }));
  me.world.Run(0.5);
  EXPECT_EQ(me.Map().Person->LocalPosition(), me.Map().FrontMapBtn->LocalPosition());
  ASSERT_TRUE(me.world.RunUntil(ObjectivesNewControl::IsOpen, 4));
  EXPECT_TRUE(me.StandsOn(41));
  EXPECT_EQ(LevelFactory::CurrentLevel, 41);
}

TEST(Pass, AWindowThatIsOpenedWhileTheFigureLeavesTheLandStays) {
  Traveller me(40);
  me.Win(40, 3);
  me.Arrive();
  ASSERT_TRUE(me.world.RunUntil([&] { return !me.StandsOn(40); }, 15));
  me.Tap("ShopBtn", 4);
  EXPECT_EQ(me.Front(), "ShopWin(Clone)");
  me.hand.Back();
  EXPECT_TRUE(me.world.RunUntil([] { return engine::scenes().Name() == "LevelMap 3"; }, 5));
}

TEST(Pass, WhoPlaysOnBeforeTheFigureLeavesTheLandFindsItOnTheNextOnesRoad) {
  Traveller me(40);
  me.Win(40, 3);
  me.Arrive();
  me.Tap("WinBuffBtn", 1);
  me.Tap("StreakPlayBtn", 1);
  me.Tap("PlayBtn");
  ASSERT_TRUE(
      me.world.RunUntil([] { return GameManager::current && GameManager::current->TakesGestures(); }, 20));
  GameManager::current->GM_PassLevel();
  ASSERT_TRUE(me.Sees("NextBtn", 60));
  me.world.Run(6);
  me.Tap("NextBtn");
  ASSERT_TRUE(me.world.RunUntil([] { return engine::scenes().Name() == "LevelMap 3"; }, 5));
  EXPECT_TRUE(me.world.RunUntil([] { return Traveller::StandsOn(42); }, 15));
}

TEST(Pass, TheNextLevelWaitsForTheNoticeOfConsent) {
  Traveller me(5);
  me.Win(5, 2);
  me.Arrive();
  me.Map().OpenResetGDPRDlg();
  EXPECT_FALSE(me.world.RunUntil(ObjectivesNewControl::IsOpen, 15));
  me.Tap("OkBtn");
  EXPECT_TRUE(me.world.RunUntil(ObjectivesNewControl::IsOpen, 3));
}

TEST(Pass, WhatOpensByItselfWaitsUntilThePlayerHasClosedTheirWindow) {
  for (const auto& [button, window] :
       {std::pair{"ShopBtn", "ShopWin(Clone)"}, {"SettingBtn", "System(Clone)"}}) {
    Traveller me(6);
    me.Win(6, 3);
    me.Arrive();
    me.Tap(button, 20);
    EXPECT_EQ(me.Front(), window);
    EXPECT_FALSE(me.Sees("Gift(Clone)"));
    me.hand.Back();
    EXPECT_TRUE(me.Sees("Gift(Clone)", 3)) << "what the next level brings";
  }
}

TEST(Arrival, NothingOpensUnderTheHandThatDragsTheMap) {
  const struct {
    bool hasWon, isLate;  // the hand comes down when the next level is about to open
  } cases[] = {{false, false}, {true, false}, {true, true}};
  for (const auto& [hasWon, isLate] : cases) {
    Traveller me(5);
    if (hasWon) me.Win(5, 2);
    me.Arrive();
    if (isLate) ASSERT_TRUE(me.world.RunUntil([] { return !Pass::IsUnderWay(); }, 15));
    engine::input().Press({270, 300});
    me.world.Run(15);
    EXPECT_TRUE(me.StandsOn(hasWon ? 6 : 5));
    EXPECT_FALSE(ObjectivesNewControl::IsOpen()) << hasWon << isLate;
    engine::input().Move({270, 400});
    engine::input().Release();
    EXPECT_TRUE(me.world.RunUntil(ObjectivesNewControl::IsOpen, 1)) << hasWon << isLate;
  }
}

TEST(Pass, EndsWithTheLevelThatThePlayerChooses) {
  for (const int won : {25, 40}) {  // the second would lead into the next land
    Traveller me(won);
    me.Win(won, 3);
    me.player.SaveWinbuffCoin(4);
    me.player.winbuffAdd = true;
    const int coins = me.player.playerCoin;
    me.Arrive();
    me.Map().StarMoreButtonClick();
    me.world.Run(0.5);
    me.Tap("LevelBtn(Clone)", 10);
    EXPECT_EQ(me.Front(), "ObjectivesNew(Clone)");
    EXPECT_EQ(engine::scenes().Name(), "LevelMap 2");
    EXPECT_EQ(me.Map().coinText->text, std::to_string(coins));
    EXPECT_EQ(me.Map().WinBuffBtn->Get<WinBuffBtnControl>()->WinbuffBarText->text, "4/10");
    EXPECT_EQ(me.Map().NodeOf(won)->star3->sprite, "ui/star_full") << "they land all the same";
    me.Tap("PlayBtn", 3);
    EXPECT_EQ(LevelFactory::CurrentLevel, 1);
    EXPECT_TRUE(GameManager::current);
  }
}

TEST(Pass, TheStreaksPlayButtonLeadsToTheNextLevelAtAnyTime) {
  for (const bool afterWin : {true, false}) {
    Traveller me(25);
    if (afterWin) {
      me.Win(25, 3);
      me.Arrive();
      me.world.Run(1);
    } else {  // has looked at a level that lacks stars
      me.Rest();
      me.Map().StarMoreButtonClick();
      me.world.Run(0.5);
      me.Tap("LevelBtn(Clone)", 1);
      for (int i = 0; i < 2; ++i) {
        me.hand.Back();
        me.world.Run(0.5);
      }
    }
    me.Tap("WinBuffBtn", 1);
    me.Tap("StreakPlayBtn", 1);
    EXPECT_EQ(me.Front(), "ObjectivesNew(Clone)");
    EXPECT_EQ(LevelFactory::CurrentLevel, me.player.openedLevel);
  }
}

TEST(Pass, AReplayMovesNobodyAndOpensNothing) {
  Traveller me(9);
  me.Win(4, 3);
  me.Arrive();
  me.world.Run(6);
  EXPECT_FALSE(Pass::IsUnderWay() || ObjectivesNewControl::IsOpen());
  EXPECT_TRUE(me.StandsOn(9));
  EXPECT_EQ(me.Map().starText->text, "10");
}

TEST(Pass, EndsWithoutAFigureWithoutANodeAndAtTheLastLevel) {
  for (const std::string_view lack : {"figure", "node", "next level", "road"}) {
    Traveller me(lack == "next level" ? 4100 : 25);
    me.Win(lack == "node" ? 3 : lack == "road" ? 22 : me.player.openedLevel, 3);
    if (lack == "road") ChooseLevel({.kind = LevelKind::Silver});
    if (lack == "figure")
      engine::scenes().onLoaded.push_back([&me](const std::string&) { me.Map().Person->DestroyNow(); });
    me.Arrive();
    EXPECT_TRUE(me.world.RunUntil(ObjectivesNewControl::IsOpen, 10)) << lack;
    EXPECT_EQ(LevelFactory::CurrentLevel, me.player.openedLevel);
    EXPECT_EQ(me.player.PassLevelAddStarNum, 0);
  }
}

// --- No way of leaving the map can lock it ---

struct Win {
  int opened, level;
  int hammers;  // that it brings
  int frames;   // until its show is over
};
constexpr Win kWins[] = {{7, 7, 3, 620}, {20, 20, 0, 700}, {9, 4, 0, 150}};

// EVERY_FRAME=1 takes four minutes.
int Stride() { return std::getenv("EVERY_FRAME") ? 1 : 53; }

unsigned long Scene() { return engine::Camera::main->Object().Id(); }

// The last of a curtain may still be in the way.
void TapAt(Traveller& me, const SceneObject& object) {
  me.hand.TapPixel(engine::Camera::main->WorldToScreen(object.Position()));
}

// Closes whatever comes up, finds the way to the next level, and taps Play there.
testing::AssertionResult GetsIntoNextLevel(Traveller& me) {
  const int next = me.player.openedLevel;
  unsigned long scene = 0;
  for (int patience = 0; patience < 80; ++patience) {
    me.world.Run(0.55);
    if (me.player.IsLoadingShow || std::exchange(scene, Scene()) != Scene())
      continue;  // the curtain is there
    if (!MapScene::instance) {
      if (LevelFactory::CurrentLevel == next && !Pass::IsUnderWay()) return testing::AssertionSuccess();
      me.Arrive();
    } else if (!PopupManager::Instance()->NothingIsShowing()) {
      me.hand.Back();
      // Once its gift is taken, this one ignores the key.
      if (const Ref<SceneObject> daily = SceneObject::Find("DailyRewardsPopup(Clone)"))
        TapAt(me, *daily->Child("Panel/CloseBtn"));
    } else if (!me.Map().NodeOf(next)) {
      if (!Pass::IsUnderWay()) TapAt(me, *me.Map().foundTarget);
    } else {
      me.Map().CenterOn(me.Map().NodeOf(next)->Object());
      TapAt(me, me.Map().NodeOf(next)->Object());
      const Ref<ObjectivesNewControl> window = SceneObject::FindFirst<ObjectivesNewControl>();
      if (window && !LevelFactory::HasLayout(next)) return testing::AssertionSuccess();
      if (window) window->PlayGameClick();
    }
  }
  return testing::AssertionFailure() << me.world.Dump();
}

void ExpectWinKeptOnce(Traveller& me, const Win& win) {
  EXPECT_FALSE(engine::store().Has(Configure::string_cur_pass_level) && Pass::IsUnderWay());
  EXPECT_EQ(me.player.GetLevelStar(win.level), 3);
  if (win.opened > 10) return;  // from there on offers give things away
  EXPECT_EQ(me.player.singleBreaker, win.hammers);
  const bool loggedIn = engine::store().GetInt(Configure::fb_first_loading) == 2;  // wild taps get so far
  EXPECT_EQ(me.player.playerCoin, 50 + (loggedIn ? me.player.SocialFirstLoadingGetGold : 0));
}

void Begin(Traveller& me, const Win& win) {
  engine::services().purchases = nullptr;
  me.player.SaveStartAwardId(50);
  me.Win(win.level, 3);
  engine::scenes().Load(me.player.GetLevelMapName(me.player.ChooseMap));
  me.world.Step();
  me.world.Step();
}

void TapAndEscapeWildly(Traveller& me, int seed) {
  engine::Random dice(static_cast<std::uint64_t>(seed));
  for (int i = 0; i < 60 && MapScene::instance; ++i) {
    const bool wouldSpendTheCoins = me.Sees("ShopProp(Clone)");
    if (me.Sees("Out(Clone)") || wouldSpendTheCoins || dice.Chance(0.15f)) {
      me.hand.Back();
    } else {
      me.hand.TapPixel({dice.Range(0.f, 540.f), dice.Range(0.f, 960.f)});
    }
  }
}

TEST(Lock, NothingThatThePlayerDoesDuringAPassKeepsThemFromTheNextLevel) {
  const std::pair<const char*, void (*)(Traveller&, int)> kMischief[] = {
      {"taps", TapAndEscapeWildly},
      {"another chapter", [](Traveller& me, int) { me.Map().GoToHardLevelMap(45); }},
      {"the same scene at once",
       [](Traveller& me, int) { engine::scenes().Load(me.player.GetLevelMapName(me.player.ChooseMap)); }},
      {"settings", [](Traveller& me, int) { me.Map().SystemButtonClick(); }}};
  for (const Win& win : kWins) {
    for (const auto& [name, mischief] : kMischief) {
      for (int frame = 0; frame < win.frames && !HasFailure(); frame += Stride()) {
        SCOPED_TRACE(fmt::format("level {}, {} at frame {}", win.level, name, frame));
        Traveller me(win.opened);
        Begin(me, win);
        for (int i = 0; i < frame; ++i) me.world.Step();
        mischief(me, frame);
        EXPECT_TRUE(GetsIntoNextLevel(me));
        ExpectWinKeptOnce(me, win);
      }
    }
  }
}

// A killed game leaves what was on the disk at the end of its last frame.
TEST(Lock, NeitherDoesTheEndOfTheGameAtAnyFrame) {
  for (const Win& win : kWins) {
    const engine::PrivateFolder played, kept;
    std::vector<std::filesystem::path> saves;
    {
      Traveller me(win.opened, played.Path().string());
      Begin(me, win);
      std::filesystem::file_time_type written;
      for (int frame = 0; frame < win.frames + 300; ++frame) {
        auto newest = std::filesystem::file_time_type::min();
        for (const auto& file : std::filesystem::directory_iterator(played.Path()))
          newest = std::max(newest, file.last_write_time());
        if (std::exchange(written, newest) != newest)
          std::filesystem::copy(played.Path(), saves.emplace_back(kept.Path() / std::to_string(frame)));
        if (frame % 60 == 59 && me.Sees("Gift(Clone)")) me.hand.Back();
        me.world.Step();
      }
    }
    for (const std::filesystem::path& save : saves) {
      SCOPED_TRACE(save.filename().string());
      Traveller me(0, save.string());
      me.Arrive();
      EXPECT_TRUE(GetsIntoNextLevel(me));
      ExpectWinKeptOnce(me, win);
    }
  }
}

}  // namespace
