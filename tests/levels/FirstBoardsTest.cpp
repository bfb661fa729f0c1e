#include <gtest/gtest.h>

#include <algorithm>
#include <string>

#include "app/Rooms.h"
#include "board/Level.h"
#include "board/LevelFactory.h"
#include "engine/World.h"
#include "engine/scene/Scenes.h"
#include "obstacles/Block.h"
#include "obstacles/floor/Leaves.h"
#include "pieces/Jewel.h"
#include "play/GameManager.h"

namespace {

bool HitAll(const Level& level) {
  bool found = false;
  for (int column = 0; column < level.Columns; ++column) {
    for (int row = 0; row < level.Rows; ++row) {
      if (const Ref<Block> block = level.GetBlockAtLocation(column, row)) {
        block->OnHit({.powerup = 1, .DirectDestruction = true, .column = column, .row = row});
        found = true;
      } else if (const Ref<Leaves> leaves = level.GetLeavesAtLocation(column, row)) {
        leaves->OnHit({}, 1, true);
        found = true;
      }
    }
  }
  return found;
}

// Emptied by force, each of the first boards counts exactly what its record asks for.
TEST(FirstBoards, HoldWhatTheyAskFor) {
  constexpr int kSpare = 1000;  // a count stops at 0
  for (int number = 1; number <= 20; ++number) {
    SCOPED_TRACE(number);
    engine::World world({.templates = AddRooms});
    LevelFactory::CurrentLevel = number;
    engine::scenes().Load("PlayNew");
    world.Run(0.5);
    const std::shared_ptr<Level> level = GameManager::current->level;
    for (const Level::Objective& one : level->Objectives()) level->SetLeft(one.name, one.all + kSpare);
    for (int blow = 0; blow < 100 && HitAll(*level); ++blow) world.Run(0.25);
    for (const Level::Objective& one : level->Objectives()) {
      if (!one.name.empty()) EXPECT_EQ(one.left, kSpare) << one.name;
    }
  }
}

// They rest there on a bed or at the board's edge, and no swap beside them can make a line.
TEST(Boards, LetFruitOutWhereNoMatchMovesIt) {
  const engine::World world({.templates = AddRooms});
  constexpr int kCorners[][3] = {{230, 0, 7},  {288, 7, 1},  {418, 8, 2},  {688, 0, 5},  {1205, 0, 4},
                                 {1219, 8, 6}, {1261, 4, 9}, {1294, 8, 8}, {1495, 0, 9}, {1882, 1, 8},
                                 {2380, 0, 6}, {2529, 8, 4}, {3376, 1, 6}};
  for (const auto& [number, column, row] : kCorners) {
    const std::vector<DropLocation> exits = LevelFactory::GetLevelToPlay(number)->FruitDrop;
    EXPECT_TRUE(std::ranges::any_of(exits, [&](const DropLocation& exit) {
      return exit.column == column && exit.row == row;
    })) << number;
  }
}

}  // namespace
