#include <gtest/gtest.h>

#include "obstacles/floor/Leaves.h"
#include "support/Board.h"

namespace {

int LayersAt(const Board& board, int column, int row) {
  const Ref<Leaves> leaves = board.TheLevel().GetLeavesAtLocation(column, row);
  return leaves ? leaves->HitLives : 0;
}

TEST(Leaves, AMatchTearsOffALayerAndTheLastOneCounts) {
  Board board("g r b", "r b r");
  board.Ask({"Leaves"});
  board.Put({0, 0}, "Leaves");
  board.Put({1, 0}, "BrownLeaves");
  board.Put({2, 0}, "PileLeaves");
  board.Put({0, 1}, "Leaves");  // beside the match
  board.Swipe({.column = 1, .row = 0}, Up);
  EXPECT_EQ(LayersAt(board, 0, 0), 0);
  EXPECT_EQ(LayersAt(board, 1, 0), 1);
  EXPECT_EQ(LayersAt(board, 2, 0), 2);
  EXPECT_EQ(LayersAt(board, 0, 1), 1);
  EXPECT_EQ(board.Counted("Leaves"), 1);
  for (int i = 0; i < 2; ++i) {
    for (const int column : {1, 2}) board.Hit({column, 0}, {.powerup = Hit::kLine});
  }
  EXPECT_EQ(board.Counted("Leaves"), 3);
}

TEST(Leaves, AreSafeUnderAnObstacle) {
  Board board(". r");
  board.Ask({"Crate"});
  board.Put({0, 0}, "Leaves");
  board.Put({0, 0}, "Crate");
  board.Hit({0, 0}, {.powerup = Hit::kLine});
  EXPECT_EQ(board.Counted("Crate"), 1);
  EXPECT_EQ(LayersAt(board, 0, 0), 1);
  board.Hit({0, 0}, {.powerup = Hit::kLine});
  EXPECT_EQ(LayersAt(board, 0, 0), 0);
}

TEST(Leaves, LieBelowTheRockThatTheMapDrawsWithThem) {
  for (const auto& [code, layers] : {std::pair{1101, 1}, {1201, 2}, {1301, 3}}) {
    Board board(". r");
    board.Put({0, 0}, code);
    EXPECT_EQ(LayersAt(board, 0, 0), 0);
    board.Hit({0, 0}, {.powerup = Hit::kLine});
    EXPECT_EQ(LayersAt(board, 0, 0), layers) << code;
  }
}

TEST(Leaves, ColouredIceAsksForItsColour) {
  const struct {
    const char* what;
    const char* color;  // none: no piece
    int powerup;
    bool effect, torn;
  } cases[] = {{"a match of another colour", "blue", 0, false, false},
               {"an orb", "orb", 0, false, false},
               {"a match of its colour", "red", 0, false, true},
               {"a blast", "blue", 1, false, true},
               {"an effect", "blue", 0, true, true},
               {"nobody", nullptr, 0, false, true}};
  Board board("r .");
  for (const auto& each : cases) {
    board.Put({1, 0}, "Leaves");
    const Ref<Leaves> ice = board.TheLevel().GetLeavesAtLocation(1, 0);
    ice->iceColor = Leaves::IceColor::Red;
    const Ref<Jewel> jewel = each.color ? board.Piece(0, 0) : nullptr;
    if (jewel) jewel->Object().tag = each.color;
    ice->OnHit(jewel, each.powerup, each.effect);
    EXPECT_EQ(LayersAt(board, 1, 0) == 0, each.torn) << each.what;
  }
}

}  // namespace
