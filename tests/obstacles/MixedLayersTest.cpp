#include "board/Covers.h"
#include "board/ObstacleBuilder.h"
#include "engine/base/Random.h"
#include "play/Pilot.h"
#include "support/Board.h"

namespace {

constexpr int kSide = 8;

template <std::size_t Count>
const char* Draw(engine::Random& dice, const char* const (&names)[Count]) {
  return names[dice.Range(0, static_cast<int>(Count))];
}

// The lower five rows get a floor, an obstacle and a cover, each by chance. Answers how many tiles were laid.
int Furnish(Board& board, engine::Random& dice) {
  constexpr const char* kFloors[] = {"PileLeaves", "LeavesRed", "Snow", "SucculentLand"};
  constexpr const char* kBlocks[] = {"LeavesSkull", "Fox4",    "BirdCage2",      "MulticoloredFlower",
                                     "Succulent",   "Snake_2", "BlueBerryJamJar"};
  constexpr const char* kCovers[] = {"Clouds3", "Tile", "BlueBerryJam", "Reinforce2"};
  constexpr const char* kLarge[] = {"Lawn", "HardBoulder", "BigWindmillChain", "Snake_9"};
  const auto clear = [&board](int column, int row) { board.Piece(column, row)->Object().SetActive(false); };
  for (const Cell cell : {Cell{0, 0}, {1, 0}, {0, 1}, {1, 1}}) {
    clear(cell.Column, cell.Row);
    board.TheLevel().Map.Set(cell.Column, cell.Row, 53);  // as in a level: nothing falls in
  }
  board.Put({0, 0}, Draw(dice, kLarge));
  int tiles = 0;
  for (int column = 2; column < kSide; ++column) {
    for (int row = 0; row < 5; ++row) {
      if (dice.Chance(0.5f)) board.Put({column, row}, Draw(dice, kFloors));
      if (dice.Chance(0.25f)) {
        clear(column, row);
        board.Put({column, row}, Draw(dice, kBlocks));
      }
      if (dice.Chance(0.3f)) board.Put({column, row}, Draw(dice, kCovers));
      tiles += board.TheLevel().GetTileAtLocation(column, row);
    }
  }
  board.Put({2, 0}, "PenguinS_2x2");
  board.Put({6, 3}, "QV_21");
  ObstacleBuilder("CurFe", 4, 0).WithTarget("g", 9).WithCurtainSize(2, 3).Create();
  ObstacleBuilder("WindowBlind", 6, 0).WithCurtainSize(2, 3).Create();
  return tiles;
}

// Answers how many tiles are left.
int CheckCells(const Board& board) {
  const Level& level = board.TheLevel();
  int tiles = 0;
  for (int column = 0; column < kSide; ++column) {
    for (int row = 0; row < kSide; ++row) {
      const int top = level.MapTop.Get(column, row);
      const bool stands = static_cast<bool>(level.BlockMap.Get(column, row));
      if (!cover::IsCurtain(top)) EXPECT_EQ(top != 0, static_cast<bool>(level.BlockMapTop.Get(column, row)));
      EXPECT_FALSE(stands && board.Piece(column, row)) << column << ", " << row;
      EXPECT_TRUE(stands || level.Map.Get(column, row) == 1) << column << ", " << row;
      tiles += level.GetTileAtLocation(column, row);
    }
  }
  return tiles;
}

TEST(MixedLayers, AlwaysComeToRestInGoodOrder) {
  for (std::uint64_t seed = 1; seed <= 12 && !HasFailure(); ++seed) {
    Board board(std::vector<std::string_view>(kSide, ". . . . . . . ."), {.refill = true, .seed = seed});
    board.Run();
    board.Ask({"Tile", "Penguin"});
    engine::Random dice(seed);
    const int tiles = Furnish(board, dice);
    board.world.Run(0.5);
    for (int move = 0; move < 60 && !HasFailure(); ++move) {
      SCOPED_TRACE(testing::Message() << "seed " << seed << ", move " << move << '\n' << board.Text());
      const Match hint = board.TheLevel().GetHintList();
      if (hint.length() > 0 && dice.Chance(0.7f)) {
        board.Game().MakeMove(hint);
        board.world.Run(0.3);
        board.Game().CheckMoveInfluenceForObstacle();
      } else {
        board.Game().AddThunderBolt(dice.Range(0, kSide), dice.Range(0, kSide));
      }
      do {
        board.Run();
        board.world.Run(0.6);
      } while (!board.Rests());
      EXPECT_EQ(Pilot::FindFault(board.Game()), "");
      EXPECT_EQ(CheckCells(board) + board.Counted("Tile"), tiles);
      EXPECT_LE(board.Counted("Penguin"), 1);
    }
  }
}

}  // namespace
