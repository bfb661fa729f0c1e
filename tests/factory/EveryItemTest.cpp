#include <iterator>

#include "core/sound/SoundManager.h"
#include "engine/base/Random.h"
#include "factory/ItemRegistry.h"
#include "support/Board.h"

namespace {

using Counts = std::map<std::string, int, std::less<>>;

bool HammerOnce(const Level& level, engine::Random& random) {
  constexpr int kPowers[] = {0, 0, 0, 1, 2, 3, 4, 5, 10};
  constexpr const char* kColors[] = {"", "red", "blue", "green", "pink", "yellow", "orb", "nothit"};
  bool found = false;
  for (int column = 0; column < level.Columns; ++column) {
    for (int row = 0; row < level.Rows; ++row) {
      const Ref<Block> block = level.GetBlockAtLocation(column, row);
      if (!block) continue;
      found = true;
      if (random.Chance(0.5f)) continue;
      block->OnHit({.neighborHit = random.Chance(0.5f),
                    .powerup = kPowers[random.Range(0, static_cast<int>(std::size(kPowers)))],
                    .DirectDestruction = random.Chance(0.1f),
                    .column = column,
                    .row = row,
                    .color2 = kColors[random.Range(0, static_cast<int>(std::size(kColors)))]});
    }
  }
  return found;
}

// Whatever hits it and when: in the end nothing of it is left, and it has counted exactly once.
TEST(EveryItem, BreaksCompletelyAndCountsOnce) {
  Board board(". . . .", ". . . .", ". . . .", ". . . .");
  Level& level = board.TheLevel();
  const Grid<int> map = level.Map, top = level.MapTop;
  SoundManager::current();  // it is made with the first sound
  const std::size_t objects = engine::detail::RootObjects().size();
  engine::Random random;
  for (const auto& [name, item] : ItemRegistry::instance().Rows()) {
    if (item.plane != Plane::Block && item.plane != Plane::Cover) continue;
    SCOPED_TRACE(name);
    for (int round = 0; round < 5; ++round) {
      level.Reported.clear();
      board.Put({1, 1}, name);
      ASSERT_TRUE(level.GetBlockAtLocation(1, 1));
      for (int blow = 0; blow < 500 && HammerOnce(level, random); ++blow)
        board.world.Run(random.Range(0.f, 0.2f));
      board.world.Run(2.5);
      ASSERT_FALSE(HammerOnce(level, random));
      EXPECT_EQ(level.Map, map);
      EXPECT_EQ(level.MapTop, top);
      const std::string& objective = item.objective.name;
      EXPECT_EQ(level.Reported, objective.empty() ? Counts() : Counts({{objective, item.objective.all}}));
      EXPECT_EQ(engine::detail::RootObjects().size(), objects);
    }
  }
}

}  // namespace
