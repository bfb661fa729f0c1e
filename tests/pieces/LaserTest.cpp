#include <gtest/gtest.h>

#include "pieces/LaserControl.h"
#include "support/Board.h"

TEST(Laser, StrikesWhatItsBeamsLight) {
  Board board("b r g", "y g p", "r b y");
  const Ref<Jewel> laser = board.Piece(1, 1);
  laser->SetPowerUp({.powerup = Jewel::kLaser, .appearEffect = false});
  board.world.Run(0.5);  // a new special can't be hit at once

  LaserControl::Open(laser);
  board.world.Run(0.1);
  EXPECT_EQ(board.Game().GameMode, GameModes::Paused);
  EXPECT_EQ(board.Game().LaserLit.size(), 5u);
  SceneObject::FindFirst<LaserControl>()->CloseWin();
  board.world.Run(0.1);
  EXPECT_TRUE(board.Game().LaserLit.empty());
  EXPECT_TRUE(board.Is("b r g", "y g p", "r b y"));

  LaserControl::Open(laser);
  board.world.Run(0.1);
  SceneObject::FindFirst<LaserControl>()->Fire();
  board.Run();
  EXPECT_TRUE(board.Is(". . .", ". . g", "r b y"));  // a blue one has slid into the gap
}
