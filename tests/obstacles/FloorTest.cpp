#include "board/ObstacleBuilder.h"
#include "obstacles/Counted.h"
#include "obstacles/floor/Leaves.h"
#include "obstacles/floor/Penguin.h"
#include "obstacles/floor/Succulent.h"
#include "support/Board.h"
#include "support/Mode.h"

namespace {

void HitOften(Board& board, Board::At cell, int hits) {
  for (int hit = 0; hit < hits; ++hit) {
    board.world.Run(0.35);
    board.Game().OnHit({.column = cell.column, .row = cell.row});
  }
}

TEST(Carpet, GoesForItsOwnColourOrABlast) {
  Board board("g r g", "r b r");
  board.Ask({"Carpet"});
  board.Put({0, 0}, "LeavesRed");
  board.Put({1, 0}, "LeavesBlue");
  board.Swipe({.column = 1, .row = 0}, Up);
  EXPECT_EQ(board.Counted("Carpet"), 1);
  board.Hit({1, 0}, {.is_effect_hit = true});
  EXPECT_EQ(board.Counted("Carpet"), 2);
  EXPECT_FALSE(SceneObject::FindFirst<Leaves>());
}

// Of the lowest row, the cells on which they lie.
std::string SpreadOver(const Board& board) {
  std::string cells;
  for (int column = 0; board.TheLevel().getLevelMapCodeAtLocation(column, 0) == 1; ++column)
    cells += board.TheLevel().GetLeavesSpreadAtLocation(column, 0) ? 'x' : '.';
  return cells;
}

TEST(SpreadingLeaves, ComeToWhatIsClearedTogetherWithAPieceOnThem) {
  const struct {
    const char *what, *above, *row;
    void (*play)(Board& board);
    const char* leaves;
  } kCases[] = {
      {"a match", "b r b b y", "r g r y b", [](Board& board) { board.Swipe({1, 0}, Up); }, "xxx.."},
      {"a match beside them", "b b r b y", "y r g r r", [](Board& board) { board.Swipe({2, 0}, Up); },
       "x...."},
      {"a line", "y b y b y", "r- g b b y", [](Board& board) { board.Hit({0, 0}); }, "xxxxx"},
      {"a line that reaches them", "y b y b y", "y g b r- g", [](Board& board) { board.Hit({3, 0}); },
       "x...."},
      {"a bomb", "y b y b y", "r* g b y g", [](Board& board) { board.Hit({0, 0}); }, "xxx.."},
      {"a line and a bomb", "y b y b y", "r- g* b y g", [](Board& board) { board.Swipe({0, 0}, Right); },
       "xxxxx"},
  };
  for (const auto& it : kCases) {
    SCOPED_TRACE(it.what);
    Board board(it.above, it.row);
    board.Put({0, 0}, "LeavesSpread");
    it.play(board);
    EXPECT_EQ(SpreadOver(board), it.leaves);
  }
}

TEST(Lawn, SpillsLeavesAndKeepsTheLevelOpenUntilThen) {
  Board board(". . . .", ". . . .", ". . . #");
  board.Ask({"Lawn", "Leaves", "Carpet"}, 0);
  Level& level = board.TheLevel();
  board.Put({0, 0}, "Lawn");
  board.Put({2, 0}, "LeavesRed");
  board.Put({2, 1}, "Leaves");
  board.Put({2, 1}, "Crate");
  board.Put({2, 2}, "PileLeaves");
  HitOften(board, {1, 1}, 4);
  EXPECT_FALSE(level.MapContainsBlocks());
  HitOften(board, {1, 1}, 1);
  EXPECT_TRUE(level.MapContainsBlocks());
  board.Run();
  EXPECT_EQ(level.Left("Leaves"), 8);
  EXPECT_EQ(level.GetLeavesAtLocation(2, 1)->HitLives, 2);
  EXPECT_EQ(level.GetLeavesAtLocation(2, 2)->HitLives, 3);
  EXPECT_TRUE(level.GetLeavesColorAtLocation(2, 0));
  EXPECT_EQ(level.Map.Get(2, 1), 20);
}

TEST(Lawn, AsksForNoMoreLeavesOnceTheLevelIsWon) {
  Board board(". .", ". .");
  board.Ask({"Leaves"}, 0);
  board.Put({0, 0}, "Lawn");
  AnyMode::Set(GameModes::LevelCleared);
  HitOften(board, {1, 1}, 5);
  board.world.Run(2);
  EXPECT_TRUE(board.TheLevel().GetLeavesAtLocation(0, 0));
  EXPECT_EQ(board.TheLevel().Left("Leaves"), 0);
}

TEST(JamJar, SpillsOverCratesButNotOverOtherCovers) {
  Board board(". . .", ". . .");
  board.Ask({"BlueBerryJamJar", "BlueBerryJam"}, 0);
  board.Put({1, 0}, "BlueBerryJamJar");
  board.Put({0, 0}, "Crate");
  board.Put({2, 1}, "Clouds1");
  HitOften(board, {1, 0}, 2);
  board.Run();
  EXPECT_EQ(board.TheLevel().Left("BlueBerryJam"), 5);
  for (int hit = 0; hit < 2; ++hit) board.Game().OnHit({.column = 0, .row = 0});  // one blow
  EXPECT_EQ(board.TheLevel().Left("BlueBerryJam"), 4);
  EXPECT_EQ(board.TheLevel().Map.Get(0, 0), 20);
}

TEST(Penguin, IsFreeWithItsLastCellAndOnlyOnce) {
  Board board("b . ", "r g");
  board.Ask({"Penguin"});
  board.Put({0, 0}, "Leaves");
  board.Put({1, 1}, "Crate");
  board.Put({0, 0}, "PenguinS_2x2");
  board.Hit({1, 1});
  EXPECT_EQ(board.Counted("Penguin"), 0);
  board.Hit({0, 0});
  board.world.Run(2);
  EXPECT_EQ(board.Counted("Penguin"), 1);
  EXPECT_TRUE(board.Is(". .", ". ."));
  EXPECT_FALSE(SceneObject::FindFirst<Penguin>());
}

// No move is made: the obstacle that leaves has to ask by itself.
TEST(Penguin, IsFreedByWhateverLeavesItsCell) {
  for (const char* name : {"Eye1", "Eye2_1", "Tile", "BlueBerryJam", "Thicket", "TorchSwitch", "WindowBlind",
                           "CurFe", "Snake_1", "Tortoise_1", "PuzzleSecond11", "Fort1", "ArrowTowerUp"}) {
    SCOPED_TRACE(name);
    Board board({.change = [](LevelData& level) { level.ArrowHitMax = level.FortHitMax = 1; }}, ".");
    board.Ask({"Penguin", "Thicket", "red"}, 1);
    ObstacleBuilder(name, 0, 0).WithTarget("r", 1).WithCurtainSize(1, 1).Create();
    board.Put({0, 0}, "PenguinS_1x1");
    board.Game().CheckPenguin(0, 0);
    EXPECT_EQ(board.Counted("Penguin"), 0);
    ReportCleared(board.Game().Object(), "red");
    for (int hit = 0; hit < 5; ++hit) {
      if (const Ref<Block> block = board.TheLevel().GetBlockAtLocation(0, 0))
        block->OnHit({.powerup = Hit::kLine});
      board.world.Run(2);
    }
    EXPECT_EQ(board.Counted("Penguin"), 1);
  }
}

TEST(Penguin, ThatLiesBareGoesAfterTheFirstMove) {
  Board board("g r g . .", "r b r . .");
  board.Ask({"Penguin", "Butterfly"});
  board.Put({3, 0}, "PenguinS_1x1");
  board.Put({4, 0}, "QV_12");
  board.world.Run(1);
  EXPECT_EQ(board.Counted("Penguin"), 0);
  board.Swipe({.column = 1, .row = 0}, Up);
  board.world.Run(2);
  EXPECT_EQ(board.Counted("Penguin"), 1);
  EXPECT_EQ(board.Counted("Butterfly"), 2);
}

TEST(Succulent, GrowsAfterAMoveInWhichNoneBroke) {
  for (const bool besideTheMatch : {false, true}) {
    Board board("g r g . . .", "r b r . # y");
    board.Ask({"Succulent"});
    board.Put({5, 0}, "SucculentLand");
    if (besideTheMatch) board.Put({3, 0}, "Succulent");
    board.Swipe({.column = 1, .row = 0}, Up);
    board.Game().CheckMoveInfluenceForObstacle();
    board.world.Run(2);
    EXPECT_EQ(static_cast<bool>(board.TheLevel().GetBlockAtLocation(5, 0)), !besideTheMatch);
    EXPECT_EQ(static_cast<bool>(board.Piece(5, 0)), besideTheMatch);
    board.Hit({5, 0});
    EXPECT_EQ(static_cast<bool>(board.TheLevel().GetLeavesAtLocation(5, 0)), !besideTheMatch);
    EXPECT_EQ(board.Counted("Succulent"), 1 + besideTheMatch);
  }
}

}  // namespace
