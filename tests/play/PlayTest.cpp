#include "app/Rooms.h"
#include "board/Level.h"
#include "board/PoolManager.h"
#include "engine/World.h"
#include "engine/device/Hand.h"
#include "engine/scene/Scenes.h"
#include "pieces/Jewel.h"
#include "play/GameManager.h"
#include "support/Board.h"

namespace {

engine::Vec2 CellOf(const Jewel& jewel) {
  return {static_cast<float>(jewel.column), static_cast<float>(jewel.row)};
}

// Two neighbours that may change places.
struct Swap {
  Ref<Jewel> mover, partner;
};
Swap FindSwap() {
  const Level& level = *GameManager::current->level;
  for (int row = 0; row < level.Rows; ++row) {
    for (int column = 0; column < level.Columns; ++column) {
      const Ref<Jewel> mover = level.GetJewel(column, row);
      for (const Ref<Jewel>& partner : {level.GetJewel(column + 1, row), level.GetJewel(column, row + 1)}) {
        if (level.checkPossibleMoveByTwoJewel(mover, partner)) return {mover, partner};
      }
    }
  }
  return {};
}

TEST(Play, ADragSwapsTwoJewels) {
  engine::World world({.seed = 3, .templates = AddRooms});
  engine::scenes().Load("PlayNew");
  const auto rests = [] { return GameManager::current && GameManager::current->NotNeedWait(); };
  ASSERT_TRUE(world.RunUntil(rests));

  const auto [mover, partner] = FindSwap();
  ASSERT_TRUE(mover);
  const engine::Vec2 from = CellOf(*mover), to = CellOf(*partner);
  engine::Hand().Swipe(from, to);
  EXPECT_TRUE(mover->IsSwipe);
  world.Run(0.25);
  EXPECT_EQ(CellOf(*mover), to);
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
  const auto [mover, partner] = FindSwap();
  ASSERT_TRUE(mover);
  board.Game().SwipeJewels(mover, partner);
  EXPECT_TRUE(mover->IsSwipe);
}

}  // namespace
