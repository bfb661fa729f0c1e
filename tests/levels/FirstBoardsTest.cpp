#include <gtest/gtest.h>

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
        block->OnHit({.powerup = Hit::kLine, .DirectDestruction = true, .column = column, .row = row});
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

}  // namespace
