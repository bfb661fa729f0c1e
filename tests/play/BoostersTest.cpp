#include <gtest/gtest.h>

#include "support/Board.h"

namespace {

TEST(Boosters, WhatEachMakesOfAPiece) {
  struct Case {
    const char* what;
    const char* booster;
    const char* on;
    const char* makes;
  };
  constexpr Case cases[] = {
      {"the hammer clears it", "Lightening", "r", "."},
      {"a line", "SilverBooster", "r", "r-"},
      {"a bomb", "GoldBooster", "r", "r*"},
      {"an orb", "OrbBooster", "r", "@"},
      {"a special piece stays what it is", "GoldBooster", "r|", "r|"},
      {"colours are for developers", "BlueJewel", "r", "r"},
  };
  for (const Case& row : cases) {
    Board board({std::string_view(row.on)}, {});
    board.Game().processBooster(board.Piece(0, 0), row.booster);
    board.world.Run(0.5);
    EXPECT_TRUE(board.IsBoard({std::string_view(row.makes)})) << row.what;
  }
}

TEST(Boosters, LinesLieAndStandByTurns) {
  Board board("r g");
  board.Game().processBooster(board.Piece(0, 0), "SilverBooster");
  board.Game().processBooster(board.Piece(1, 0), "SilverBooster");
  EXPECT_TRUE(board.Is("r- g|"));
}

TEST(Boosters, TheHammerFallsOnACrate) {
  Board board(". r");
  board.Put({0, 0}, "Crate");
  board.Game().processBooster(0, 0, "Lightening");
  board.world.Run(0.15);
  EXPECT_TRUE(board.TheLevel().GetBlockAtLocation(0, 0));
  board.world.Run(0.1);
  EXPECT_FALSE(board.TheLevel().GetBlockAtLocation(0, 0));
}

TEST(Boosters, TheHammerStrikesASpiderAndNotThePieceBelow) {
  Board board("r g");
  board.Put({0, 0}, "WanderingSpider");
  board.Game().processBooster(board.Piece(0, 0), "Lightening");
  board.world.Run(0.5);
  EXPECT_FALSE(board.TheLevel().GetGhostAtLocation(0, 0));
  EXPECT_TRUE(board.Is("r g"));
}

}  // namespace
