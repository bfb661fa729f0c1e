#include <array>

#include "obstacles/walkers/EleGolf.h"
#include "obstacles/walkers/WeederEnd.h"
#include "obstacles/walkers/WeederStart.h"
#include "support/Board.h"
#include "support/Log.h"

namespace {

// A layer, from its top row down.
using Rows = std::vector<std::vector<int>>;

void Draw(Grid<int>& layer, const Rows& rows) {
  for (int row = 0; row < std::ssize(rows); ++row) {
    for (int column = 0; column < std::ssize(rows[row]); ++column)
      layer.Set(column, static_cast<int>(rows.size()) - 1 - row, rows[row][column]);
  }
}

// Builds what the level's map holds, as its start does. 1 stays empty.
void Build(Board& board, const Rows& map, const Rows& paths = {}) {
  Level& level = board.TheLevel();
  Draw(level.Map, map);
  Draw(level.MapPath, paths);
  WeederStart::SowRoutes(level);
  const Grid<int> codes = level.Map;
  for (int row = 0; row < level.Rows; ++row) {
    for (int column = 0; column < level.Columns; ++column) {
      const int code = codes.Get(column, row);
      if (code > 0 && code < 200) level.Map.Set(column, row, 1);
      if (code > 1) board.Game().CreateItem(code, column, row, true, true);
    }
  }
  level.InitLevel();
  board.world.Run(0.3);
}

Ref<Walker> WalkerAt(const Board& board, int column, int row = 0) {
  const Ref<Block> block = board.TheLevel().GetBlockAtLocation(column, row);
  return block ? block->Get<Walker>() : nullptr;
}

Cell Push(Board& board, const Ref<Walker>& walker) {
  board.Hit({walker->column, walker->row});
  board.world.Run(3);
  return walker ? Cell{walker->column, walker->row} : Cell{-1, -1};
}

TEST(Golf, FollowsEveryKindOfMarkToItsHole) {
  const std::array<Rows, 4> marks = {Rows{{20, 20}, {20, 20}, {0, 0}},
                                     Rows{{202, 203}, {201, 204}, {200, 299}},
                                     Rows{{21, 22}, {20, 23}, {0, 0}}, Rows{{22, 22}, {2, 2}, {2, 2}}};
  for (const Rows& paths : marks) {
    Board board(". .", ". .", ". .");
    board.Ask({"Golf"});
    Build(board, {{1, 1}, {1, 1}, {2159, 2163}}, paths);
    const Ref<Walker> ball = WalkerAt(board, 0);
    for (const Cell cell : {Cell{0, 1}, {0, 2}, {1, 2}, {1, 1}}) EXPECT_EQ(Push(board, ball), cell);
    EXPECT_EQ(board.Counted("Golf"), 0);
    Push(board, ball);
    EXPECT_EQ(board.Counted("Golf"), 1);
    EXPECT_TRUE(board.Is(". .", ". .", ". ."));
  }
}

TEST(Golf, CrushesJewelsKnocksObstaclesAndPassesFruit) {
  Board board(". r . . . .", ". . . . . .");
  board.Ask({"Crate", "red"});
  Build(board, {{2158, 1, 20, 8, 116, 2162}, std::vector(6, 46)}, {{0, 10, 10, 10, 10, 0}, {}});
  const Ref<Walker> ball = WalkerAt(board, 0, 1);
  for (const int column : {1, 1, 2, 3, 3, 4}) EXPECT_EQ(Push(board, ball).Column, column);
  EXPECT_EQ(board.Counted("red"), 1);
  EXPECT_EQ(board.Counted("Crate"), 1);
  EXPECT_TRUE(board.Piece(2, 1)->IsFruit);
}

TEST(Golf, OwesNothingWhenItCannotGoOn) {
  Board board(". . . . .");
  Build(board, {{2158, 1, 1, 1, 2162}}, {{0, 10, 0, 10, 0}});
  EXPECT_EQ(Push(board, WalkerAt(board, 0)).Column, 0);
  EXPECT_EQ(WalkerAt(board, 0)->moveCount, 0);
  EXPECT_EQ(support::TakeErrors().size(), 1u);

  board.Restart();  // head on
  Build(board, {{2163, 2158, 1, 1, 2162}}, {{0, 0, 10, 10, 0}});
  Draw(board.TheLevel().MapPath, {{0, 20, 20, 0, 0}});
  board.Put({3, 0}, "Golf2");
  const Ref<Walker> ball = WalkerAt(board, 1);
  Push(board, ball);
  EXPECT_EQ(Push(board, ball).Column, 2);
  EXPECT_FALSE(ball->busing || ball->moveCount > 0);
}

TEST(Weeders, MeetOnEveryKindOfPathAndSweepAcrossIt) {
  const Rows route = {{11, 1, 11}, {0, 0, 0}};
  const std::array<std::pair<Rows, Rows>, 3> boards = {{{{{9001, 9001, 9001}, {2172, 20, 2182}}, {}},
                                                        {{{4001, 4002, 4003}, {2172, 20, 2182}}, {}},
                                                        {{{1, 1, 1}, {2172, 20, 2172}}, route}}};
  for (const auto& [map, paths] : boards) {
    Board board(". . .", ". . .");
    board.Ask({"Weeder", "Crate"});
    Build(board, map, paths);
    const Ref<Walker> head = WalkerAt(board, 0), tail = WalkerAt(board, 2);
    EXPECT_EQ(Push(board, head), (Cell{0, 1}));
    EXPECT_TRUE(board.TheLevel().IsCellEmpty(0, 0));
    for (int i = 0; i < 4; ++i) tail->OnHit({});  // more than there is grass
    head->OnHit({});
    board.world.Run(4);
    EXPECT_EQ(board.Counted("Weeder"), 2);
    EXPECT_EQ(board.Counted("Crate"), 1);
    EXPECT_TRUE(board.Is(". . .", ". . ."));
    EXPECT_TRUE(board.Rests());
  }
}

TEST(Weeders, SideBySideMowAllTheirGrassFirst) {
  Board board(". .", ". .");
  board.Ask({"Weeder"});
  Build(board, {{9005, 9005}, {2173, 2183}});
  const Ref<Walker> head = WalkerAt(board, 0);
  head->OnHit({});
  head->OnHit({});  // too soon
  board.world.Run(3);
  EXPECT_EQ(board.Counted("Weeder"), 0);
  Push(board, head);
  EXPECT_EQ(board.Counted("Weeder"), 2);
}

TEST(GluttonousSnake, FreesItsCellsFromTheTailAndCountsOnce) {
  Board board(". . . .");
  board.Ask({"Icicle"});
  Build(board, {{811, 811, 811, 810}});
  const Level& level = board.TheLevel();
  for (int column = 0; column < 3; ++column) {
    EXPECT_EQ(board.Counted("Icicle"), 0);
    level.GetBlockAtLocation(column, 0)->OnHit({.neighborHit = true});
    board.Hit({3, 0});  // of the same blow
    EXPECT_TRUE(level.IsCellEmpty(column, 0));
    EXPECT_EQ(level.IsCellEmpty(column + 1, 0), column == 2);
  }
  EXPECT_EQ(board.Counted("Icicle"), 1);
}

}  // namespace
