#include <gtest/gtest.h>

#include "board/PoolManager.h"
#include "core/ControlKit.h"
#include "engine/device/Hand.h"
#include "engine/device/Input.h"
#include "engine/ui/Canvas.h"
#include "hud/bar/Header.h"
#include "play/Pilot.h"
#include "support/Board.h"

namespace {

engine::Vec2 PixelOf(float column, float row) { return engine::SceneToPixels().Apply({column, row}).xy(); }

// A board that hears the mouse.
struct Table : Board {
  template <class... Rows>
  explicit Table(Rows... rows) : Board(rows...) {
    SceneObject::Make("ControlKit").Add<ControlKit>().OnSwipe = [this](Actions action) {
      Game().OnSwipe(action);
    };
    world.Run(1.1);  // the camera has come to rest
  }
  engine::Hand hand;
};

TEST(Mouse, TwoClicksMoveAPiece) {
  for (const double pause : {0.0, 0.2, 0.6}) {
    SCOPED_TRACE(pause);
    const auto click = [pause](Table& table, Board::At first, Board::At second) {
      table.hand.TapCell(first.column, first.row);
      table.world.Run(pause);
      table.hand.TapCell(second.column, second.row);
      table.Run();
    };
    {
      Table table("r y r", "g r g");
      click(table, {1, 0}, {1, 1});
      EXPECT_TRUE(table.Is(". . .", "g y g"));
    }
    {
      Table table("r r . r g");
      click(table, {3, 0}, {2, 0});
      EXPECT_TRUE(table.Is(". . . . g"));
    }
  }
}

TEST(Mouse, AClickOnAChainedPieceTakesNothingFromTheNextOne) {
  Table table("b r- g");
  table.TheLevel().setLevelMapCodeAtLocation(10, 0, 0);
  table.Put({0, 0}, "Chain");
  table.hand.TapCell(0, 0);
  table.world.Run(0.6);
  table.hand.TapCell(1, 0);
  table.Run();
  EXPECT_TRUE(table.Is("b . ."));
}

TEST(Mouse, TheHammerOnlyFreesAChainedSpecial) {
  for (const int clicks : {1, 2}) {
    Table table("r- g b");
    table.TheLevel().setLevelMapCodeAtLocation(10, 0, 0);
    table.Put({0, 0}, "Chain");
    table.Game().gameHeader = SceneObject::Make("Bar").Add<Header>();
    table.Game().gameHeader->ActiveBooster = "Lightening";
    table.Game().HintHandObj->SetActive(true);
    for (int click = 0; click < clicks; ++click) {
      table.hand.Swipe({0, 0}, {0, 0}, 0.1);  // pressed as long as a player does
      table.world.Run(0.05);
    }
    EXPECT_FALSE(table.Game().HintHandObj->ActiveInScene());
    table.Run();
    EXPECT_FALSE(table.Piece(0, 0)->IsLocked());
    EXPECT_TRUE(table.Is("r- g b")) << clicks;
  }
}

// Or the same bomb would score more from tap to tap, and soon nobody would be praised.
TEST(Mouse, WhatATapSetsOffIsCountedAnew) {
  const struct {
    const char* what;
    void (*tap)(Table& table);
  } cases[] = {
      {"a special", [](Table& table) { table.hand.TapCell(0, 0); }},
      {"a special that the hint shows",
       [](Table& table) { table.Game().MakeMove({.jewels = {table.Piece(0, 0)}}); }},
      {"the hammer",
       [](Table& table) {
         table.Game().gameHeader = SceneObject::Make("Bar").Add<Header>();
         table.Game().gameHeader->ActiveBooster = "Lightening";
         table.hand.TapCell(0, 0);
       }},
  };
  for (const auto& row : cases) {
    SCOPED_TRACE(row.what);
    Table table("r- g b");
    table.Game().ComboCount = PoolManager::current->ComboHitCounter = 100;
    row.tap(table);
    table.world.Run(0.3);
    EXPECT_TRUE(table.Piece(0, 0) == nullptr || table.Piece(0, 0)->IsDestroyed);
    EXPECT_LT(table.Game().ComboCount, 5);
    EXPECT_LT(PoolManager::current->ComboHitCounter, 5);
  }
}

TEST(Mouse, WhoThinksBeforeDraggingStillSwaps) {
  Table table("b y b g", "g r- r| y");
  engine::input().Press(PixelOf(1, 0));
  table.world.Run(2);
  engine::input().Move(PixelOf(1.7f, 0));
  table.world.Run(0.1);
  EXPECT_TRUE(table.Piece(1, 0)->IsSwipe);
  EXPECT_TRUE(table.Piece(2, 0)->IsSwipe);
}

TEST(Mouse, APieceThatTriesAFreeCellKeepsItsOwnAndHoldsTheBoard) {
  for (int frames = 0; frames < 30; ++frames) {
    SCOPED_TRACE(frames);
    Table table("r . g b");
    table.hand.Swipe({0, 0}, {1, 0}, 0.03);
    table.world.Run(frames / 60.0);
    if (frames < 20) EXPECT_FALSE(table.Game().TakesGestures());
    table.hand.Swipe({2, 0}, {1, 0}, 0.03);
    table.world.Run(1);
    EXPECT_EQ(Pilot::FindFault(table.Game()), "");
    EXPECT_TRUE(table.Is("r . g b"));
    EXPECT_TRUE(table.Game().TakesGestures());
  }
}

TEST(Mouse, TheCrossPutsALaserAway) {
  Table table("b r g", "y g p", "r b y");
  table.Piece(1, 1)->SetPowerUp({.powerup = Jewel::kLaser});
  for (const GameModes mode : {GameModes::Paused, GameModes::Play}) {
    table.hand.TapCell(1, 1);
    table.world.Run(0.5);
    EXPECT_EQ(table.Game().GameMode, mode);
    EXPECT_FALSE(table.Game().touchJewel);
  }
}

// Waits for the board after each move, as fire and ducks do.
class Waiter : public Block {
 public:
  void OnMove(MoveStep&) override { Start(Wait()); }
  int piecesSeen = -1;

 protected:
  void TakeHit(const Hit&) override {}

 private:
  Steps Wait() {
    co_await Until([] { return GameManager::current->IsLanded; });
    piecesSeen = static_cast<int>(std::ranges::count_if(
        PoolManager::current->GetJewels(), [](const Ref<Jewel>& jewel) { return jewel->IsActive; }));
  }
};

TEST(Mouse, WhatActsAfterAMoveWaitsForTheBlastOfAClick) {
  Table table(". . .", "b r- g");
  Waiter& waiter = SceneObject::Make("Waiter").Add<Waiter>();
  table.TheLevel().SetBlockLocation(waiter, 0, 1);
  table.Game().OnValidSwipe();
  table.Game().CheckMoveInfluenceForObstacle();  // as the counter of moves does
  table.Game().ActivatePowerJewelManual(table.Piece(1, 0), nullptr);
  table.Run();
  table.world.Step();
  EXPECT_EQ(waiter.piecesSeen, 0);
}

}  // namespace
