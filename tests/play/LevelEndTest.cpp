#include <gmock/gmock.h>

#include "app/Rooms.h"
#include "board/Level.h"
#include "board/PoolManager.h"
#include "core/bus/EventSystem.h"
#include "engine/World.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Scenes.h"
#include "hud/bar/FruitCounter.h"
#include "hud/bar/Header.h"
#include "hud/bar/HeaderMoves.h"
#include "hud/bar/HeaderScore.h"
#include "obstacles/Counted.h"
#include "obstacles/walkers/EleGolf.h"
#include "pieces/Jewel.h"
#include "play/GameManager.h"
#include "state/config/Configure.h"
#include "support/Log.h"
#include "support/Mode.h"
#include "support/WindowSize.h"

namespace {

// A whole level with its bars and windows, played from its first rest on.
class LevelEnd : public testing::Test {
 protected:
  LevelEnd() {
    engine::scenes().Load("PlayNew");
    EXPECT_TRUE(world.RunUntil([] { return GameManager::current && GameManager::current->NotNeedWait(); }));
  }

  GameManager& Game() const { return *GameManager::current; }
  static void SetMoves(int moves) { HeaderMoves::current->SetMoves(moves, 0, false); }
  static bool IsOpen(std::string_view window) { return static_cast<bool>(SceneObject::Find(window)); }
  bool Opens(std::string_view window, double limit = 30) {
    return world.RunUntil([&] { return IsOpen(window); }, limit);
  }
  void Swap() const {
    const Match move = Game().level->GetHintList();
    ASSERT_GE(move.length(), 2);
    Game().SwipeJewels(move.jewels[0], move.jewels[1]);
  }
  int CountLines() const {
    int lines = 0;
    for (const Ref<Jewel>& jewel : PoolManager::current->GetJewels())
      lines += jewel && jewel->IsActive && jewel->PowerUp == Jewel::kLine;
    return lines;
  }

  engine::World world{{.seed = 3, .templates = AddRooms}};
};

TEST_F(LevelEnd, MovesThatAreLeftBecomeLinesAndGoOff) {
  SetMoves(3);
  const int before = HeaderScore::current->score;
  Game().GM_PassLevel();
  Game().GM_PassLevel();  // it is won only once
  ASSERT_TRUE(world.RunUntil([&] { return Game().GameMode == GameModes::ShowTime; }));
  EXPECT_EQ(HeaderMoves::current->GetMovesLeft(), 0);
  EXPECT_NEAR(HeaderScore::current->score - before, 3 * 500, 100);  // the first line has just gone off
  EXPECT_GE(CountLines(), 2);
  ASSERT_TRUE(Opens("LevelEndWindow(Clone)"));
  EXPECT_EQ(CountLines(), 0);
  EXPECT_EQ(Game().GameMode, GameModes::LevelCleared);
}

TEST_F(LevelEnd, OnlyJewelsOfAColourRainInTheShow) {
  Game().level->ObstacleName = {"random", "5"};
  SetMoves(8);
  Game().GM_PassLevel();
  int without = 0;
  ASSERT_TRUE(world.RunUntil(
      [&] {
        for (const Ref<Jewel>& jewel : PoolManager::current->GetJewels())
          without += jewel && jewel->IsActive && jewel->Object().tag == "random";
        return IsOpen("LevelEndWindow(Clone)");
      },
      60));
  EXPECT_EQ(without, 0);
}

TEST_F(LevelEnd, WhoSkipsTheShowIsPaidForTheMovesOnce) {
  SetMoves(3);
  Game().level->MaxMoves = 0;  // nothing is turned into lines meanwhile
  const int before = HeaderScore::current->score;
  Game().GM_PassLevel();
  ASSERT_TRUE(world.RunUntil([&] { return Game().quickEnd->ActiveInScene(); }));
  Game().QuickEndFun();
  Game().QuickEndFun();
  const int paid = HeaderScore::current->score - before - 3 * 600;
  EXPECT_GE(paid, 100);
  EXPECT_LE(paid, 990);
  EXPECT_TRUE(Opens("LevelEndWindow(Clone)", 4));
}

TEST_F(LevelEnd, NoTokenFliesOverTheResult) {
  const std::string objective = Game().level->ObstacleName[0];
  Game().GM_PassLevel();
  ASSERT_TRUE(world.RunUntil([&] { return Game().quickEnd->ActiveInScene(); }));
  ReportCleared(Game().Object(), objective);
  world.Run(0.1);
  ASSERT_TRUE(PoolManager::current->IsHaveShowFlyTarget());
  Game().QuickEndFun();
  ASSERT_TRUE(world.RunUntil([&] { return Game().shoudSlideOut; }));
  EXPECT_FALSE(PoolManager::current->IsHaveShowFlyTarget()) << "it was on its way";
  ReportCleared(Game().Object(), objective);
  world.Run(0.1);
  EXPECT_FALSE(PoolManager::current->IsHaveShowFlyTarget()) << "the board still bursts";
}

TEST_F(LevelEnd, TheBoardLeavesTheWindowInTheSameTimeHoweverWideThatIs) {
  std::vector<long> frames;
  for (const int width : {540, 1920, 3840}) {
    engine::scenes().Load("PlayNew");
    world.Run(3);
    ResizeWindow(width, 1080);
    world.Step();
    Game().SlideOut();
    const long begun = engine::clock().Frame();
    ASSERT_TRUE(world.RunUntil([&] { return !Game().shoudSlideOut; }, 3));
    frames.push_back(engine::clock().Frame() - begun);

    const engine::Camera& camera = *Game().GameCamera;
    const float right = static_cast<float>(Game().level->Columns) - camera.Object().Drawn().offset.x;
    EXPECT_LT(camera.WorldToScreen({right, 0}).x, -engine::screen().margins.left) << width;
  }
  EXPECT_THAT(frames, testing::Each(frames[0]));
}

TEST_F(LevelEnd, TheLastMoveEndsOnARestingBoardAndOneWayOnly) {
  SetMoves(1);
  Swap();
  ASSERT_TRUE(Opens("LoadingBoard(Clone)"));
  EXPECT_TRUE(PoolManager::current->AllJewelsLanded());
  EXPECT_EQ(Game().GameMode, GameModes::Paused);

  AnyMode::Set(GameModes::OutOfMoves);  // no, thanks
  Game().loadingBoradObj->Destroy();
  ASSERT_TRUE(world.RunUntil([&] { return Game().IsAgainWin; }));
  EXPECT_TRUE(IsOpen("Defeat"));
  EXPECT_FALSE(IsOpen("LoadingBoard(Clone)"));
  EXPECT_EQ(Game().GameMode, GameModes::OutOfMoves);
}

TEST_F(LevelEnd, ACoinLevelIsWonWhenItsMovesAreUsedUp) {
  Game().gameHeader->blocksCounter->ObstacleName = "SilverCoin";
  SetMoves(0);
  Game().CheckNoMoreMoves();
  EXPECT_EQ(Game().GameMode, GameModes::LevelCleared);
}

TEST_F(LevelEnd, NoLevelIsLostWhileAGolfBallMayStillRoll) {
  EleGolf& ball = SceneObject::Make("Ball").Add<EleGolf>();
  Configure::instance()->GolfLists.emplace_back(ball.Object());
  ball.moveCount = 1;
  SetMoves(0);
  Game().CheckNoMoreMoves();
  EXPECT_FALSE(Opens("LoadingBoard(Clone)", 3));
  ball.moveCount = 0;
  Game().CheckNoMoreMoves();
  EXPECT_TRUE(Opens("LoadingBoard(Clone)", 3));
}

TEST_F(LevelEnd, WhoGoesOnHasTheMovesThatWereBought) {
  SetMoves(0);
  Game().CheckNoMoreMoves();
  ASSERT_TRUE(Opens("LoadingBoard(Clone)"));
  Game().BuyMoveShowItem("1#1:4#2:4#x:7");
  EXPECT_EQ(support::TakeErrors().size(), 2u) << "one for each part that nobody can read";
  Game().CloseGuideManager_Cost_Move();
  ASSERT_TRUE(world.RunUntil([&] { return Game().GameMode == GameModes::Play; }, 10));
  EXPECT_EQ(HeaderMoves::current->GetMovesLeft(), 10);
  world.Run(3);
  EXPECT_EQ(Game().GameMode, GameModes::Play) << "nobody gives up any more";
}

TEST_F(LevelEnd, FreeMovesTakeTheOfferAwayAlsoWhenItIsNotTheFirst) {
  SetMoves(0);
  Game().CheckNoMoreMoves();
  ASSERT_TRUE(Opens("LoadingBoard(Clone)"));
  Game().isFirstTrigger = false;
  EventSystem::PushSynchronizationEvent("EVENT_GETGIFT_CLOSE_GUIDEMANAGER_FREEFIVEMOVE", {});
  EXPECT_TRUE(world.RunUntil([] { return !IsOpen("LoadingBoard(Clone)"); }, 2));
}

TEST_F(LevelEnd, ABoardThatLeavesWithoutAWordGivesUp) {
  SetMoves(0);
  Game().CheckNoMoreMoves();
  ASSERT_TRUE(Opens("LoadingBoard(Clone)"));
  Game().loadingBoradObj->Destroy();
  EXPECT_TRUE(world.RunUntil([&] { return Game().GameMode == GameModes::OutOfMoves; }, 3));
}

TEST_F(LevelEnd, WhenTheTimeIsUpTheBannerGoesFirst) {
  Game().OnTimeUp();
  world.Run(0.5);
  EXPECT_EQ(Game().GameMode, GameModes::Paused);
  EXPECT_TRUE(world.RunUntil([&] { return Game().IsAgainWin; }));
  EXPECT_EQ(Game().GameMode, GameModes::TimeUp);
}

// The end of a cascade may ask before the deal has told that it found none.
TEST_F(LevelEnd, ABoardOnWhichNoDealFindsAMoveIsLost) {
  for (const Ref<Jewel>& jewel : PoolManager::current->GetJewels()) {
    if (jewel) jewel->Object().tag = jewel->color = std::to_string(jewel->id);  // no two are alike
  }
  Game().isDeadBoard = true;
  Game().CheckNoMoreMoves();
  EXPECT_EQ(Game().GameMode, GameModes::MissionFailed);
}

}  // namespace
