#include "obstacles/fire/Torch.h"
#include "obstacles/groups/Puzzle.h"
#include "obstacles/groups/Tortoise.h"
#include "support/Board.h"
#include "support/Log.h"

namespace {

Ref<Block> BlockAt(const Board& board, int column, int row = 0) {
  return board.TheLevel().GetBlockAtLocation(column, row);
}

TEST(Tortoises, LeaveTogetherWhenTheLastOfTheirGroupHasTurned) {
  for (const bool isAsked : {true, false}) {
    Board board(". . . .");
    if (isAsked) board.Ask({"Tortoise"});
    int column = 0;
    for (const int code : {613, 613, 623, 614}) board.Put({column++, 0}, code);
    board.Hit({0, 0});
    board.Hit({0, 0});
    EXPECT_TRUE(BlockAt(board, 0) && BlockAt(board, 2));
    board.Hit({1, 0});
    EXPECT_FALSE(BlockAt(board, 0) || BlockAt(board, 1) || BlockAt(board, 2));
    EXPECT_TRUE(BlockAt(board, 3));
    if (isAsked) EXPECT_EQ(board.Counted("Tortoise"), 3);
  }
}

TEST(Tortoises, ThatAreAllAwakeLeaveWhenPlayBegins) {
  Board board(". .");
  board.Ask({"Tortoise"});
  board.Put({0, 0}, 629);
  board.Put({1, 0}, 629);
  board.world.Run(1);
  EXPECT_EQ(board.Counted("Tortoise"), 2);
}

TEST(TurningTiles, CountOnceEachAndLeaveTheLevelsPiece) {
  for (const std::string leaves : {"115:3", "115,115", "weeds", ""}) {
    Board board(". .");
    board.Ask({"PuzzleNew"});
    board.TheLevel().PType1 = leaves;
    board.Put({0, 0}, "PuzzleSecond73");
    board.Put({1, 0}, "PuzzleSecond71");
    for (int i = 0; i < 6; ++i) {  // every other one comes while it turns
      BlockAt(board, 0)->OnHit({});
      board.world.Run(0.27);
      EXPECT_EQ(BlockAt(board, 0)->Get<Grouped>()->HitLives, 2 - i / 2);
    }
    board.Hit({1, 0});
    EXPECT_EQ(board.Counted("PuzzleNew"), 2);
    EXPECT_FALSE(BlockAt(board, 0) || BlockAt(board, 1));
    EXPECT_EQ(board.Piece(0, 0) && board.Piece(0, 0)->IsLilipad, leaves.starts_with("115")) << leaves;
    EXPECT_EQ(support::TakeErrors().empty(), leaves != "weeds");
  }
}

// Answers how many hits that took.
int Solve(Board& board, Board::At cell) {
  const Ref<Puzzle> tile = BlockAt(board, cell.column, cell.row)->Get<Puzzle>();
  int hits = 0;
  for (; tile && !tile->IsResolved() && hits < 9; ++hits) board.Hit(cell);
  return hits;
}

TEST(Puzzle, NeverBeginsSolvedAndTurnsUprightWhateverItsOffset) {
  Board board(". . . . . . . . .");
  for (const int offset : {0, -90, 90, -180, 450}) {
    board.Restart();
    board.TheLevel().PuzzleType = 0;
    board.TheLevel().PuzzleDegree = offset;
    for (int i = 0; i < 9; ++i) board.Put({i, 0}, 90 + i);
    EXPECT_EQ(board.TheLevel().GetMapContainsPuzzle(), 9);
    board.Hit({0, 0}, {.powerup = Hit::kForced});
    EXPECT_EQ(board.TheLevel().GetMapContainsPuzzle(), 8);
    board.Ask({});  // beside the picture
    board.TheLevel().PuzzleHide = true;
    EXPECT_FALSE(board.TheLevel().IsLevelCompleted());
    for (int i = 1; i < 9; ++i) EXPECT_LE(Solve(board, {i, 0}), 3);
    EXPECT_TRUE(board.TheLevel().IsPuzzleSolved());
    EXPECT_TRUE(board.TheLevel().IsLevelCompleted());
    EXPECT_TRUE(BlockAt(board, 8));  // a ship hides nothing
  }
}

TEST(Puzzle, LosesItsChainsFirstAndGivesWayOnlyAsAWhole) {
  Board board(". .");
  board.Ask({"Crate"});
  board.TheLevel().PuzzleType2 = 5;
  board.TheLevel().PuzzleLock2 = 2;
  board.Put({0, 0}, 190);
  board.Put({1, 0}, 191);
  const Ref<Puzzle> tile = BlockAt(board, 0)->Get<Puzzle>();
  const int hits = 2 + (360 - tile->degree) / 90;
  EXPECT_EQ(Solve(board, {0, 0}), hits);
  EXPECT_TRUE(BlockAt(board, 0)->Get<Puzzle>());
  Solve(board, {1, 0});
  board.Hit({0, 0});
  board.Hit({1, 0});
  EXPECT_EQ(board.Counted("Crate"), 2);
}

TEST(Puzzle, LeavesAnObstacleOrAFreeCellForEveryTypeAndTile) {
  Board board(".");
  for (const int type : {6, 7, 8, 10, 11, 12, 13, 14, 15}) {
    for (int index = 0; index < 10; ++index) {
      SCOPED_TRACE(testing::Message() << "type " << type << ", tile " << index);
      board.Restart();
      Level& level = board.TheLevel();
      level.PuzzleType = type;
      board.Put({0, 0}, 90 + index);
      board.Hit({0, 0}, {.powerup = Hit::kForced});
      const Ref<Block> block = BlockAt(board, 0);
      EXPECT_FALSE(block && block->Get<Puzzle>());
      EXPECT_EQ(level.IsCellEmpty(0, 0), !block);
      const bool hasLeft = block || level.GetGhostAtLocation(0, 0) || level.GetLeavesAtLocation(0, 0);
      EXPECT_EQ(hasLeft, type != 15 || index < 4);
    }
  }
}

TEST(Puzzle, MayHideTheSwitchOfATorch) {
  Board board(". .");
  board.TheLevel().PuzzleType = 11;
  board.Put({0, 0}, 97);
  board.Put({1, 0}, 82);
  Solve(board, {0, 0});
  board.Hit({0, 0});
  board.world.Run(1);
  EXPECT_FALSE(board.TheLevel().GetTorchByCode(82)->IsOn);
}

TEST(WaterLily, GrowsBackFromOneHitWhenAMoveLeavesItAlone) {
  Board board(".");
  board.Ask({"WaterLily"});
  board.Put({0, 0}, 2186);
  const Ref<Crate> lily = BlockAt(board, 0)->Get<Crate>();
  const auto move = [&](bool hits) {
    board.Game().CheckMoveInfluenceForObstacle();
    if (hits) board.Hit({0, 0});
    board.world.Run(1);
    return lily ? lily->HitLives : 0;
  };
  EXPECT_EQ(move(true), 2);
  EXPECT_EQ(move(false), 3);
  move(true);
  EXPECT_EQ(move(true), 1);
  EXPECT_EQ(move(false), 1);
  EXPECT_EQ(move(true), 0);
  EXPECT_EQ(board.Counted("WaterLily"), 1);
}

TEST(Puzzle, IsNotSolvedWhileACoverHidesATurnedTile) {
  Board board(". .");
  Level& level = board.TheLevel();
  level.PuzzleType = 5;
  board.Put({0, 0}, 90);
  board.Put({1, 0}, 91);
  board.Put({1, 0}, "Clouds1");
  Solve(board, {0, 0});
  EXPECT_EQ(level.GetMapContainsPuzzle(), 1);
  EXPECT_FALSE(level.IsPuzzleSolved());

  board.Hit({1, 0});
  board.Put({0, 0}, "Clouds1");  // a solved one is revealed with the others all the same
  Solve(board, {1, 0});
  for (const int column : {0, 1}) EXPECT_FALSE(level.BlockMap.Get(column, 0)->Get<Puzzle>());
}

}  // namespace
