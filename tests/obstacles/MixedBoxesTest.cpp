#include <cstdlib>
#include <span>

#include "engine/base/Random.h"
#include "factory/ItemRegistry.h"
#include "factory/MapCodes.h"
#include "play/Pilot.h"
#include "support/Board.h"
#include "support/Moves.h"

namespace {

constexpr int kSide = 9, kHeld = 53, kReserved = 20;
constexpr int kBoxes[] = {712, 733, 841, 852,  980, 1064, 1069, 501,  554,  114, 955,
                          957, 970, 967, 2171, 960, 2167, 2176, 867,  868,  869, 400,
                          403, 408, 965, 966,  968, 969,  601,  2179, 2180, 651, 876};
constexpr int kLively[] = {30,  34,  49,  80,  81,  86,  87,  72,  73,  74,  38,  950, 951, 633,
                           635, 673, 673, 674, 675, 676, 677, 640, 641, 642, 701, 702, 703, 704};

// Wherever there is room below the two top rows.
void Scatter(Board& board, engine::Random& dice, std::span<const int> codes) {
  Level& level = board.TheLevel();
  for (int attempt = 0; attempt < 16; ++attempt) {
    const int code = codes[dice.Range(0, static_cast<int>(codes.size()))];
    const std::optional<ItemOfCode> item = FindItemOfCode(code);
    const int side = item ? ItemRegistry::instance().Find(item->name)->size.width : 1;
    const int column = dice.Range(0, kSide + 1 - side), row = dice.Range(0, kSide - 1 - side);
    std::vector<Cell> cells;
    for (int i = 0; i < side * side; ++i) cells.push_back({column + i % side, row + i / side});
    if (!std::ranges::all_of(cells, [&](Cell cell) { return level.IsCellEmpty(cell.Column, cell.Row); }))
      continue;
    for (const Cell cell : cells) level.Map.Set(cell.Column, cell.Row, kHeld);
    level.Map.Set(column, row, code);
    board.Game().CreateItem(code, column, row, true, true);
  }
}

std::string FindFault(Board& board) {
  const Level& level = board.TheLevel();
  for (int column = 0; column < kSide; ++column) {
    for (int row = 0; row < kSide; ++row) {
      if (level.IsCellLocked(column, row) && level.Map.Get(column, row) < kReserved) continue;  // in a web
      const bool stands = static_cast<bool>(level.BlockMap.Get(column, row));
      if (stands && level.GetJewel(column, row)) return "a piece in an obstacle";
      if (!stands && level.Map.Get(column, row) >= kReserved)
        return "a dead cell in column " + std::to_string(column);
    }
  }
  return Pilot::FindFault(board.Game());
}

// SOAK=2000 plays that many boards.
void PlayMixed(std::span<const int> codes, void (*lay)(Board&) = nullptr) {
  const char* wish = std::getenv("SOAK");
  const int boards = wish ? std::atoi(wish) : 12;
  for (int seed = 1; seed <= boards; ++seed) {
    const auto prizes = [](LevelData& level) {
      level.Lottery = "2:3,116:8,-7";
      level.DuckType = "3,-19:115,4";
      level.DuckTotalNum = 99;
      level.JewelTypes = 5;
    };
    Board board(std::vector<std::string_view>(kSide, ". . . . . . . . ."),
                {.refill = true, .seed = static_cast<std::uint64_t>(seed), .change = prizes});
    engine::Random dice(seed);
    board.Ask({"Thicket", "Glowworm", "Helmet", "Sunflower"}, 8);
    if (lay) lay(board);
    Scatter(board, dice, codes);
    board.TheLevel().InitLevel();
    board.Run();
    GameManager& game = board.Game();
    for (int move = 0; move < 30; ++move) {
      const Match hint = game.level->GetHintList();
      if (hint.length() > 0) game.MakeMove(hint);
      board.world.Run(0.25);
      BeginMove(board);
      for (int blow = 0; blow < 3; ++blow) {
        game.AddThunderBolt(dice.Range(0, kSide), dice.Range(0, kSide));
        board.world.Run(dice.Range(0.f, 0.6f));
      }
      // What waits for a quiet board, or for a place, sets off within this time.
      for (int calm = 0, frames = 0; calm < 30 && !testing::Test::HasFailure(); ++calm) {
        ASSERT_LT(++frames, 3600) << "seed " << seed << ", move " << move;
        if (!board.Rests() || game.IsRocketGunHit) calm = 0;
        board.Run();
        board.world.Step();
      }
      board.Run();
      ASSERT_EQ(FindFault(board), "") << "seed " << seed << ", move " << move << '\n' << board.Text();
      ASSERT_FALSE(testing::Test::HasFailure()) << "seed " << seed << ", move " << move;
    }
  }
}

// Two golf balls, two weeders and a snake. What is scattered afterwards lies in the balls' way, too.
void LayWalkers(Board& board) {
  Level& level = board.TheLevel();
  level.PuzzleType = level.PuzzleType2 = 10;
  level.PType1 = "2,116";
  for (int i = 1; i < 6; ++i) {
    level.MapPath.Set(i, 5, 10);
    level.MapPath.Set(8, i, 20);
    level.Map.Set(i, 0, 801);
    board.Put({i, 2}, 9001);
  }
  constexpr int kEnds[][3] = {{6, 5, 2162}, {0, 5, 2158}, {8, 6, 2163}, {8, 0, 2159},
                              {0, 0, 800},  {0, 2, 2172}, {6, 2, 2182}};
  for (const auto& [column, row, code] : kEnds) board.Put({column, row}, code);
}

TEST(MixedWalkersAndGroups, AlwaysComeToRestUnderMovesAndHammers) {
  constexpr int kGroups[] = {611, 612, 622, 901, 921, 912, 91, 92, 195, 2186, 20, 46};
  PlayMixed(kGroups, LayWalkers);
}

TEST(MixedBoxes, AlwaysComeToRestUnderMovesAndHammers) { PlayMixed(kBoxes); }
TEST(MixedFiresGhostsAndGuns, AlwaysComeToRestUnderMovesAndHammers) { PlayMixed(kLively); }

}  // namespace
