#include "obstacles/fire/Fire.h"
#include "obstacles/fire/Torch.h"
#include "support/Board.h"
#include "support/Moves.h"

namespace {

int Fires(const Board& board) {
  int fires = 0;
  for (int column = 0; column < board.TheLevel().Columns; ++column) {
    for (int row = 0; row < board.TheLevel().Rows; ++row) {
      const Ref<Block> block = board.TheLevel().GetBlockAtLocation(column, row);
      fires += block && block->Get<Fire>();
    }
  }
  return fires;
}

TEST(Fire, SpreadsEveryFifthMoveAndOnceAKind) {
  const struct {
    const char *name, *other;
    int least, most;
  } cases[] = {{"Fire", "Fire", 3, 3},
               {"Inferno", "Inferno", 4, 4},
               {"Fire", "Inferno", 5, 5},
               {"Blaze", "Blaze", 3, 7}};
  for (const auto& each : cases) {
    SCOPED_TRACE(std::string(each.name) + " " + each.other);
    Board board("r . g b y . p");
    board.Ask({"Fire"}, 2);
    board.Put({1, 0}, each.name);
    board.Put({5, 0}, each.other);
    PassMoves(board, 4);
    EXPECT_EQ(Fires(board), 2);
    PassMoves(board, 1);
    EXPECT_GE(Fires(board), each.least);
    EXPECT_LE(Fires(board), each.most);
    EXPECT_EQ(board.TheLevel().Left("Fire"), Fires(board));
  }
}

TEST(Fire, ThatIsPutOutHoldsBackItsOwnKind) {
  Board board("r . g . # p . y");  // the second fire could only take the green one
  board.Put({1, 0}, "Fire");
  board.Put({3, 0}, "Fire");
  board.Put({6, 0}, "Inferno");
  PassMoves(board, 4);
  BeginMove(board);
  board.Hit({1, 0});
  board.world.Run(2);
  EXPECT_EQ(Fires(board), 4);
  EXPECT_TRUE(board.Piece(2, 0));
}

TEST(Fire, SparesSpecialsAndGivesBackABurntFruit) {
  Board board("r* . .", "b  g y");
  board.Put({1, 1}, "Inferno");
  board.Put({2, 1}, 8);
  const int toCome = board.TheLevel().BananaLeft;
  PassMoves(board, 5);
  EXPECT_EQ(Fires(board), 3);
  EXPECT_EQ(board.SpecialAt(0, 1), Special::Bomb);
  EXPECT_EQ(board.TheLevel().BananaLeft, toCome + 1);
}

TEST(Torch, WaitsWhileAFireStirs) {
  Board board(". r # . g");
  board.Put({0, 0}, 80);
  board.Put({3, 0}, "Fire");
  PassMoves(board, 9);  // the fire has nothing left after five
  EXPECT_TRUE(board.Piece(1, 0));
  PassMoves(board, 1);
  EXPECT_EQ(Fires(board), 3);
}

TEST(Torch, IsPutOutByItsSwitchAndThenBrokenByABlast) {
  Board board({.change = [](LevelData& level) { level.SwitchLock = 1; }}, ". r # . # .");
  board.Put({0, 0}, 82);
  board.Put({3, 0}, 83);
  board.Put({5, 0}, 80);
  Level& level = board.TheLevel();
  level.InitLevel();
  const auto hit = [&](int column, int powerup) {
    board.Hit({column, 0}, {.powerup = powerup});
    board.world.Run(0.5);
  };
  hit(0, Hit::kBomb);
  hit(3, Hit::kMatch);  // the chain
  EXPECT_EQ(level.GetTorchIsOn().size(), 2u);
  hit(3, Hit::kMatch);
  ASSERT_EQ(level.GetTorchIsOn().size(), 1u);
  EXPECT_EQ(level.GetTorchIsOn()[0]->Code, 80);
  PassMoves(board, 5);
  EXPECT_EQ(Fires(board), 0);
  for (const int column : {0, 3}) {
    hit(column, Hit::kMatch);
    EXPECT_TRUE(level.GetBlockAtLocation(column, 0));
    hit(column, Hit::kLine);
    EXPECT_EQ(level.getLevelMapCodeAtLocation(column, 0), 1);
  }
}

}  // namespace
