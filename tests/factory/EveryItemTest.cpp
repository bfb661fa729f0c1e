#include <iterator>

#include "board/ObjectiveKinds.h"
#include "engine/base/Random.h"
#include "engine/files/Assets.h"
#include "factory/ItemRegistry.h"
#include "state/config/Configure.h"
#include "support/Board.h"

namespace {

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

void Hammer(Board& board, engine::Random& random, int blows) {
  for (int blow = 0; blow < blows && HammerOnce(board.TheLevel(), random); ++blow)
    board.world.Run(random.Range(0.f, 0.2f));
  board.world.Run(3);
}

Board EmptyBoard() { return Board(std::vector<std::string_view>(5, ". . . . ."), {}); }

bool StandsOnCells(const ItemRow& item) {
  return item.source && (item.plane == Plane::Block || item.plane == Plane::Cover);
}

// Whatever hits it and when: in the end nothing of it is left, and it has counted exactly once.
TEST(EveryItem, BreaksCompletelyAndCountsOnce) {
  Board board = EmptyBoard();
  engine::Random random;
  for (const auto& [name, item] : ItemRegistry::instance().Rows()) {
    if (!StandsOnCells(item) || item.unbreakable) continue;
    SCOPED_TRACE(name);
    board.Restart();
    Level& level = board.TheLevel();
    const Grid<int> map = level.Map, top = level.MapTop;
    const std::string& objective = item.objective.name;
    board.Ask({objective});
    board.Put({1, 1}, name);
    const Ref<Block> block = level.GetBlockAtLocation(1, 1);
    ASSERT_TRUE(block);
    Hammer(board, random, 500);
    Hammer(board, random, 500);  // what it has spilt
    ASSERT_FALSE(HammerOnce(level, random));
    EXPECT_FALSE(block);
    EXPECT_EQ(level.Map, map);
    EXPECT_EQ(level.MapTop, top);
    if (!objective.empty()) EXPECT_EQ(board.Counted(objective), item.objective.all);
  }
}

TEST(EveryItem, ThatIsUnbreakableStays) {
  Board board = EmptyBoard();
  engine::Random random;
  for (const auto& [name, item] : ItemRegistry::instance().Rows()) {
    if (!StandsOnCells(item) || !item.unbreakable) continue;
    board.Restart();
    board.Ask({item.objective.name});
    board.Put({1, 1}, name);
    const Ref<Block> block = board.TheLevel().GetBlockAtLocation(1, 1);
    Hammer(board, random, 30);
    EXPECT_TRUE(block) << name;
  }
}

TEST(EveryObjective, HasItsIcon) {
  const Board board(".");
  for (const auto& [name, item] : ItemRegistry::instance().Rows())
    EXPECT_EQ(ObjectiveKinds::Of(item.objective.name).name, item.objective.name) << "of " << name;
  for (const auto& [name, kind] : ObjectiveKinds::instance().All()) {
    EXPECT_EQ(Configure::instance()->GetTargetRes(name), kind.icon);
    EXPECT_TRUE(engine::assets().File("sprites/" + kind.icon, {".svg"})) << name;
  }
}

}  // namespace
