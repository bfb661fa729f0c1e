// What a player does at the wrong moment.
#include <fmt/format.h>
#include <gtest/gtest.h>

#include <filesystem>

#include "app/Rooms.h"
#include "board/Level.h"
#include "board/LevelFactory.h"
#include "core/windows/PopupManager.h"
#include "engine/World.h"
#include "engine/device/Hand.h"
#include "engine/device/Input.h"
#include "engine/files/DataFolder.h"
#include "engine/files/Store.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Canvas.h"
#include "hud/bar/Header.h"
#include "hud/bar/HeaderMoves.h"
#include "hud/bar/HeaderScore.h"
#include "obstacles/BoardHold.h"
#include "pieces/Jewel.h"
#include "play/GameManager.h"
#include "play/Judge.h"
#include "shop/lives/Lives.h"
#include "state/save/GameData.h"
#include "support/Log.h"

namespace {

GameManager& Game() { return *GameManager::current; }
int Moves() { return HeaderMoves::current->GetMovesLeft(); }
bool IsOpen(std::string_view window) { return static_cast<bool>(SceneObject::Find(window)); }

struct Player {
  explicit Player(int level = 26) {
    GameData& data = *GameData::instance();
    data.SaveOpendedLevel(level);
    data.SaveFiveMoves(3);
    data.SaveRowBreaker(3);
    data.SaveRainbowBreaker(3);
    data.playerCoin = 1000;
    LevelFactory::CurrentLevel = level;
    engine::scenes().Load("PlayNew");
    EXPECT_TRUE(world.RunUntil([] { return GameManager::current && Game().TakesGestures(); }));
    world.Run(1);
  }

  // Whatever lies in front of it.
  void Click(std::string_view name) {
    hand.TapPixel(engine::SceneToPixels().Apply(SceneObject::Find(name)->Position()).xy());
  }
  void Click(const Jewel& jewel) { hand.TapCell(jewel.column, jewel.row); }
  void Pause() {
    hand.Tap("Pause");
    world.Run(0.7);
    EXPECT_EQ(Game().GameMode, GameModes::Paused);
  }
  static void MeetObjectives() {
    HeaderScore::current->score = 9999;
    Level& level = *Game().level;
    level.ObstacleNum = level.ObstacleNum2 = level.ObstacleNum3 = level.ObstacleNum4 = 0;
  }

  engine::World world{{.seed = 3, .templates = AddRooms}};
  engine::Hand hand;
};

TEST(HastyPlayer, KeepsAWinWhenTheGameIsClosedAtAnyMoment) {
  for (const double moment : {-1.0, 0.0, 0.2, 2.0, 4.5, 7.0, 25.0}) {
    SCOPED_TRACE(moment);
    Player player(3);
    Lives::PayForLevel();
    HeaderMoves::current->SetMoves(4, 0, false);
    if (moment < 0) player.Pause();
    Player::MeetObjectives();
    if (moment > 0) Game().CheckNoMoreMoves();
    player.world.Run(moment);
    player.world.Quit();
    EXPECT_EQ(GameData::instance()->openedLevel, 4);
    EXPECT_GE(GameData::instance()->GetLevelScore(3), 9999);
    EXPECT_EQ(GameData::instance()->LevelPassGoldNum + 1000, GameData::instance()->playerCoin);
    EXPECT_EQ(Lives::Missing(), 0);
  }
}

// Both banners say what was read before, and the piggy bank what can be seen any time.
TEST(HastyPlayer, WaitsForNoMessageThatATouchCanSendAway) {
  const auto isReady = [] { return GameManager::current && Game().TakesGestures(); };
  const auto hasSkip = [] { return Game().quickEnd->ActiveInScene(); };
  const auto hasNext = [] {
    return SceneObject::Find("NextBtn") && SceneObject::Find("NextBtn")->ActiveInScene();
  };
  long waits[2][3];
  for (const bool touches : {false, true}) {
    Player me(45);
    engine::scenes().Load("PlayNew");
    me.world.Run(0.05);
    const auto await = [&](const std::function<bool()>& isThere) {
      const long since = engine::clock().Frame();
      while (!isThere() && engine::clock().Frame() < since + 600)
        touches ? me.hand.TapPixel({270, 480}) : me.world.Step();
      return engine::clock().Frame() - since;
    };
    waits[touches][0] = await(isReady);
    Game().GM_PassLevel();
    waits[touches][1] = await(hasSkip);
    Game().QuickEndFun();
    waits[touches][2] = await(hasNext);
  }
  for (int i = 0; i < 3; ++i) EXPECT_LT(waits[1][i], waits[0][i] - 30) << i << " " << waits[0][i];
}

// Who sends the banner away sees only then what lies behind it.
TEST(HastyPlayer, SetsOffNothingBehindTheBannerThatAClickSendsAway) {
  for (const int clicks : {1, 2}) {
    Player me(45);
    engine::scenes().Load("PlayNew");
    me.world.Run(0.2);
    const int moves = Moves();
    Game().level->GetJewel(4, 5)->SetPowerUp({.powerup = Jewel::kBomb});
    me.world.Run(0.75);
    for (int i = 0; i < clicks; ++i) {
      engine::input().Press(engine::SceneToPixels().Apply({4, 5}).xy());
      me.world.Run(0.2);
      engine::input().Release();
      me.world.Run(0.1);
    }
    me.world.Run(1);
    EXPECT_TRUE(Game().TakesGestures());
    EXPECT_EQ(Moves(), moves) << clicks;
    me.Click(*Game().level->GetJewel(4, 5));
    me.world.Run(0.5);
    EXPECT_EQ(Moves(), moves - 1) << "and now it is meant";
  }
}

TEST(HastyPlayer, CannotGiveUpALevelThatIsWon) {
  for (const bool pauses : {true, false}) {
    Player player(3);
    pauses ? player.Pause() : Game().GM_FailLevel();
    player.world.Run(0.5);
    Player::MeetObjectives();
    player.hand.Tap(pauses ? "QuitBtn" : "GiveUpBtn");
    EXPECT_TRUE(player.world.RunUntil([] { return IsOpen("LevelEndWindow(Clone)"); })) << pauses;
    EXPECT_EQ(GameData::instance()->openedLevel, 4);
  }
}

TEST(HastyPlayer, MayPauseInMidMoveForAsLongAsTheyLike) {
  Player player(1);
  const Match move = Game().level->GetHintList();
  ASSERT_GE(move.length(), 2);
  player.hand.Swipe(move.jewels[0]->Object().Position().xy(), move.jewels[1]->Object().Position().xy());
  player.Pause();
  ASSERT_FALSE(Game().IsLanded);
  player.world.Run(25);
  player.hand.Tap("PlayBtn");
  EXPECT_TRUE(player.world.RunUntil([] { return Game().TakesGestures(); }));
}

// The next move may begin in the very frame in which the board comes to rest.
TEST(HastyPlayer, MovesAgainOnlyAfterWhatTheMoveBeforeHasBrought) {
  constexpr auto count = [](int* settled) -> Steps {
    co_await BoardSettles();
    ++*settled;
  };
  Player player(26);
  int settled = 0;
  for (int moves = 1; moves <= 3; ++moves) {
    Game().MakeMove(Judge(*Game().level).BestMove());
    Game().Start(count(&settled), "count");
    ASSERT_TRUE(player.world.RunUntil([] { return Game().TakesGestures(); }));
    EXPECT_EQ(settled, moves);
  }
}

// Tokens are still on their way to the top bar when the board rests.
TEST(HastyPlayer, IsNotRefusedWhenAFlightEnds) {
  Player player;
  Game().SetIsFly(true, 0.2f);
  Game().AddBananaOnce = false;
  for (int frames = 0; frames < 30; ++frames) {
    player.world.Step();
    ASSERT_TRUE(Game().TakesGestures()) << frames;
  }
  EXPECT_FALSE(Game().IsFly);
  EXPECT_TRUE(Game().AddBananaOnce) << "the turn has ended";
}

TEST(HastyPlayer, DoesNotGoOnWithALevelThatWasGivenUp) {
  for (int frames = 0; frames < 12; ++frames) {
    Player player(3);
    player.Pause();
    player.hand.Tap("QuitBtn");
    for (int i = 0; i < frames; ++i) player.world.Step();
    player.hand.Back();
    player.world.Run(0.1);
    EXPECT_NE(Game().GameMode == GameModes::Play, Game().IsAgainWin) << frames;
  }
}

TEST(HastyPlayer, IsHeardAtTheFirstTapOnABoosterThatAnswers) {
  const std::pair<const char*, std::function<void(Player&)>> moments[] = {
      {"a move", [](Player&) { Game().MakeMove(Judge(*Game().level).BestMove()); }},
      {"the start", [](Player& player) { engine::scenes().Load("PlayNew"), player.world.Run(0.5); }},
      {"a pause", [](Player& player) { player.Pause(), player.hand.Tap("PlayBtn"); }}};
  const auto answers = [] {
    const engine::Vec3 slot = SceneObject::Find("SilverBooster")->Position();
    return Header::current->IsLanded && Game().TakesGestures() &&
           !PopupManager::Instance()->Covers(engine::SceneToPixels().Apply(slot).xy());
  };
  for (const auto& [moment, begin] : moments) {
    for (const double gap : {0.1, 0.15, 0.2, 0.25, 0.3}) {
      Player player;
      begin(player);
      for (bool isHeard = false; !isHeard;) {
        player.world.Run(gap);
        isHeard = answers();
        player.Click("SilverBooster");
      }
      EXPECT_EQ(Header::current->ActiveBooster, "SilverBooster") << "after " << moment << ", " << gap;
    }
  }
}

TEST(HastyPlayer, LosesNoStreakByTappingOnWhereTheWayOutWarns) {
  for (const bool pauses : {true, false}) {
    for (const double gap : {0.07, 0.2}) {
      SCOPED_TRACE(fmt::format("{} {}", pauses, gap));
      Player player;
      GameData::instance()->SaveWinbuffCoin(2);
      pauses ? player.Pause() : Game().GM_FailLevel();
      player.world.Run(1);
      const engine::Vec3 wayOut = SceneObject::Find(pauses ? "QuitBtn" : "GiveUpBtn")->Position();
      const auto tap = [&](float aside) {
        engine::input().Press(engine::SceneToPixels().Apply(wayOut).xy() + engine::Vec2{aside, 0});
        player.world.Run(0.1);
        engine::input().Release();
        player.world.Run(gap);
      };
      for (int taps = 0; taps < 12; ++taps) tap(taps % 2 == 0 ? 0.f : 40.f);
      EXPECT_EQ(GameData::instance()->winbuffCoin, 2);
      player.world.Run(0.6);
      tap(0);
      player.world.Run(0.2);
      EXPECT_EQ(GameData::instance()->winbuffCoin, 0) << "who has read the warning means it";
    }
  }
}

TEST(HastyPlayer, BuysNoBoosterByClickingItsSlotAgain) {
  Player player;
  player.Pause();
  player.hand.Tap("QuitBtn");
  for (const char* slot : {"Booster1", "Booster2", "Booster3"}) {
    player.world.Run(1);
    player.Click(slot);
    player.world.Run(0.5);
    EXPECT_TRUE(IsOpen("ShopProp(Clone)")) << slot;
    player.Click(slot);
    player.world.Run(0.5);
    EXPECT_EQ(GameData::instance()->playerCoin, 1000) << slot;
    player.hand.Back();
  }
}

TEST(HastyPlayer, GetsFiveMovesForEveryBoosterThatIsTaken) {
  for (const bool goesOn : {false, true}) {
    for (double moment = 2.8; moment < 3.6; moment += 0.1) {
      SCOPED_TRACE(testing::Message() << moment << " s after " << (goesOn ? "going on" : "the first"));
      Player player;
      engine::store().SetInt("IsFirstUseFive", 1);  // going on costs coins
      if (goesOn) Game().GM_FailLevel();
      player.world.Run(0.5);
      const int before = Moves() + (goesOn ? 5 : 0);
      player.hand.Tap(goesOn ? "Button_Continue" : "FiveMoves");
      player.world.Run(moment);
      player.Click("FiveMoves");
      const int taken = 3 - GameData::instance()->GetFiveMoves();
      player.world.Run(0.5);
      if (taken == (goesOn ? 1 : 2)) EXPECT_TRUE(IsOpen("BeginItemWin(Clone)")) << "nothing shows them";
      player.world.Run(4);
      EXPECT_EQ(Moves(), before + 5 * taken);
      EXPECT_TRUE(Game().TakesGestures());
    }
  }
}

TEST(HastyPlayer, ABoosterIsNoSwapAndADoubleClickWithItNoMove) {
  const struct {
    double hold, gap;  // seconds of a click, and between the two
  } hands[] = {{0, 0}, {0, 0.2}, {0.17, 0.3}};
  for (const auto [hold, gap] : hands) {
    Player player(20);
    const Ref<Jewel> marked = Game().level->GetJewel(4, 4), beside = Game().level->GetJewel(4, 5);
    ASSERT_TRUE(marked && beside);
    const int moves = Moves();
    player.Click(*marked);
    player.hand.Tap("SilverBooster");
    player.world.Run(0.4);
    player.hand.Swipe({4, 5}, {4, 5}, hold);
    player.world.Run(gap);
    player.hand.Swipe({4, 5}, {4, 5}, hold);
    player.world.Run(1);
    EXPECT_EQ(beside->PowerUp, Jewel::kLine) << gap;
    EXPECT_EQ(Moves(), moves) << gap;
    player.Click(*beside);
    player.world.Run(0.5);
    EXPECT_EQ(Moves(), moves - 1) << "a click of its own sets it off";
  }

  Player player(20);
  const Ref<Jewel> first = Game().level->GetJewel(4, 4), second = Game().level->GetJewel(2, 5);
  const int moves = Moves();
  for (const Ref<Jewel>& jewel : {first, second}) {
    player.hand.Tap("SilverBooster");
    player.world.Run(0.4);
    player.Click(*jewel);
  }
  player.Click(*first);
  player.world.Run(0.5);
  EXPECT_EQ(Moves(), moves - 1) << "nor is a click on another special the second half of that one";
}

TEST(HastyPlayer, ADoubleClickWithABoosterIsNoMoveWhereAShiftingJewelGivesWayToTheSpecial) {
  Player player(91);
  const Ref<Jewel> jewel = Game().level->GetJewel(3, 3);
  ASSERT_TRUE(jewel && jewel->IsRandom);
  const int moves = Moves();
  player.hand.Tap("SilverBooster");
  player.world.Run(0.4);
  for (int click = 0; click < 2; ++click) {
    player.hand.TapCell(3, 3);
    player.world.Run(0.1);
  }
  EXPECT_EQ(GameData::instance()->GetRowBreaker(), 2);
  EXPECT_EQ(Moves(), moves);
}

TEST(HastyPlayer, ADoubleClickOnABoosterOrTheGearIsOneClick) {
  Player player;
  const auto doubleClick = [&](std::string_view name, double gap) {
    player.Click(name);
    player.world.Run(gap);
    player.Click(name);
    player.world.Run(0.7);
  };
  for (const double gap : {0.05, 0.15, 0.3}) {
    SCOPED_TRACE(gap);
    doubleClick("SilverBooster", gap);
    EXPECT_EQ(Header::current->ActiveBooster, "SilverBooster");
    player.Click("SilverBooster");
    EXPECT_EQ(Header::current->ActiveBooster, "") << "a click of its own puts it back";
    for (const bool opens : {true, false}) {
      doubleClick("Pause", gap);
      EXPECT_EQ(IsOpen("pause(Clone)"), opens);
    }
  }
}

TEST(HastyPlayer, WhoShufflesIsNotToldThatThereAreNoMoves) {
  Player player(30);
  player.hand.Tap("Storm");
  EXPECT_EQ(Game().GameMode, GameModes::Spawn);
  EXPECT_EQ(GameData::instance()->GetRainbowBreaker(), 2) << "one shuffle was spent";
  EXPECT_FALSE(Game().noPossibleMoves->ActiveInScene());
  EXPECT_TRUE(player.world.RunUntil([] { return Game().TakesGestures(); }));
  Game().ForceReSpawn();
  EXPECT_TRUE(Game().noPossibleMoves->ActiveInScene());
}

TEST(HastyPlayer, IsToldOnceThatTheGameCannotBeSaved) {
  Player player(3);
  std::filesystem::remove_all(engine::dataFolder().Root());
  std::filesystem::create_symlink("/dev/null", engine::dataFolder().Root());
  for (const bool first : {true, false}) {
    GameData::instance()->EarnPlayerCoin(1);
    player.world.Run(2);
    ASSERT_EQ(IsOpen("ErrorShow(Clone)"), first);
    if (!first) break;
    player.hand.TapCell(4, 4);
    EXPECT_FALSE(Game().touchJewel) << "the board behind the window hears nothing";
    player.hand.Tap("OkBtn");
  }
  std::filesystem::remove(engine::dataFolder().Root());
  std::filesystem::create_directory(engine::dataFolder().Root());
  support::TakeErrors();
}

}  // namespace
