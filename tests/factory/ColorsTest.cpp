#include <set>

#include "board/Colors.h"
#include "board/PoolManager.h"
#include "factory/MapCodes.h"
#include "support/Board.h"

namespace {

using Names = std::set<std::string, std::less<>>;

constexpr Cell kCell{2, 1};

// Whose match beside it would do something. Empty: it makes no difference.
Names ColorsThatHit(Block& block) {
  Names colors;
  for (const std::string_view color : colors::kDealt) {
    const Ref<Jewel> jewel = PoolManager::current->GetPooledJewel(color);
    if (block.WouldTake({.jewel = jewel,
                         .neighborHit = true,
                         .column = kCell.Column,
                         .row = kCell.Row,
                         .color2 = std::string(color)}))
      colors.emplace(color);
  }
  return colors.size() < colors::kDealt.size() ? colors : Names();
}

// Lids and chains come first.
Names ColorsWantedBy(Board& board) {
  for (int layer = 0; layer < 4; ++layer) {
    const Ref<Block> block = board.TheLevel().GetBlockAtLocation(kCell.Column, kCell.Row);
    if (!block) break;
    if (Names colors = ColorsThatHit(*block); !colors.empty()) return colors;
    block->OnHit({.powerup = Hit::kLine, .column = kCell.Column, .row = kCell.Row});
    board.world.Run(0.6);
  }
  return {};
}

// They draw the next colour from those that fall.
bool Adapts(std::string_view item) {
  return item.starts_with("FishTank") || item.starts_with("Starfish") || item.starts_with("Macaron");
}

TEST(Colors, ThatAnObstacleWaitsForNeverStopFalling) {
  const std::vector<std::string> all(colors::kDealt.begin(), colors::kDealt.end());
  Board board(std::vector<std::string_view>(6, ". . . . . ."), {});
  for (int code = -30; code < 3000; ++code) {
    const std::optional<ItemOfCode> item = FindItemOfCode(code);
    if (!item || Adapts(item->name) || item->name == "Puzzle") continue;
    SCOPED_TRACE(item->name);
    board.Restart();
    board.Put({kCell.Column, kCell.Row}, code);
    const Names wanted = ColorsWantedBy(board);
    board.TheLevel().Map.Set(kCell.Column, kCell.Row, code);
    PoolManager::current->UpdateColor(all, {});
    const std::vector<std::string>& order = PoolManager::current->ColorsDrop;
    const Names kept(order.begin(), order.begin() + board.Game().GetMustColorNum());
    EXPECT_TRUE(std::ranges::includes(kept, wanted)) << testing::PrintToString(wanted);
  }
}

}  // namespace
