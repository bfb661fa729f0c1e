#include "app/Rooms.h"
#include "board/Level.h"
#include "board/PoolManager.h"
#include "engine/Hand.h"
#include "engine/Scenes.h"
#include "engine/World.h"
#include "pieces/Jewel.h"
#include "play/GameManager.h"
#include "support/Board.h"

namespace {

engine::Vec2 CellOf(const Jewel& jewel) {
  return {static_cast<float>(jewel.column), static_cast<float>(jewel.row)};
}

TEST(Play, ADragSwapsTwoJewels) {
  engine::World world({.seed = 3, .templates = AddRooms});
  engine::scenes().Load("PlayNew");
  const auto rests = [] { return GameManager::current && GameManager::current->NotNeedWait(); };
  ASSERT_TRUE(world.RunUntil(rests));

  const Match move = GameManager::current->level->GetHintList();
  ASSERT_GE(move.length(), 2);
  const engine::Vec2 from = CellOf(*move.jewels[0]), to = CellOf(*move.jewels[1]);
  engine::Hand().Swipe(from, to);
  EXPECT_TRUE(move.jewels[0]->IsSwipe);
  world.Run(0.25);
  EXPECT_EQ(CellOf(*move.jewels[0]), to);
  EXPECT_TRUE(world.RunUntil(rests)) << world.Dump();
}

TEST(Play, ABlastEndsWithItsLevel) {
  constexpr const char* kEmpty = ". . . . . .";
  Board board({.refill = true}, kEmpty, kEmpty, kEmpty, kEmpty, kEmpty, "@ @ . . . .");
  board.Run();
  board.Game().SwipeJewels(board.Piece(0, 0), board.Piece(1, 0));
  ASSERT_TRUE(board.world.RunUntil([] { return !PoolManager::current->JewelLockIds.empty(); }, 5));
  board.Restart();
  board.Run();
  const Match move = board.TheLevel().GetHintList();
  ASSERT_GE(move.length(), 2);
  board.Game().SwipeJewels(move.jewels[0], move.jewels[1]);
  EXPECT_TRUE(move.jewels[0]->IsSwipe);
}

}  // namespace
