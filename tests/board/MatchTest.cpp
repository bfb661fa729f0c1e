#include <gtest/gtest.h>

#include "engine/base/Random.h"
#include "support/Board.h"

namespace {

// Where the special comes to stand, and how many pieces make it.
struct Outcome {
  int pieces = 0;
  int special = Jewel::kPlain;
  Board::At at{-1, -1};
};

struct Case {
  const char* what;
  std::vector<std::string_view> board;
  Board::At swapped{-1, -1};  // the piece that was moved
  Outcome expected{};
};

TEST(Match, RunsDecideWhichSpecialIsMadeAndWhere) {
  const Case cases[] = {
      {"nothing", {"r g r", "g r g"}},
      {"three", {"r r r g"}, {}, {3}},
      {"five: an orb in the middle", {"g r r r r r"}, {}, {5, Jewel::kOrb, {3, 0}}},
      {"six: third from the right", {"r r r r r r g"}, {}, {6, Jewel::kOrb, {3, 0}}},
      {"a standing five", {"r", "r", "r", "r", "r"}, {}, {5, Jewel::kOrb, {0, 2}}},
      {"four, moved", {"g r r r r"}, {2, 0}, {4, Jewel::kLine, {2, 0}}},
      {"a corner makes a bomb", {"r g g", "r g y", "r r r"}, {}, {5, Jewel::kBomb, {0, 0}}},
      {"four crossed by three", {"g r g y", "g r y g", "r r r r"}, {}, {6, Jewel::kBomb, {1, 0}}},
      {"five take no crossing run", {"g g r g y", "g y r g g", "r r r r r"}, {}, {5, Jewel::kOrb, {2, 0}}},
      {"the longer of two that don't touch",
       {"g g g y", "r y b b", "b b b b"},
       {0, 0},
       {4, Jewel::kLine, {0, 0}}},
      {"an orb is no colour", {"r r @ r r"}},
      {"a line is fired by a click and splits the run", {"r r r- r r"}},
  };
  for (const Case& row : cases) {
    Board board(row.board, {});
    const Ref<Jewel> moved =
        row.swapped.column < 0 ? nullptr : board.Piece(row.swapped.column, row.swapped.row);
    const Match match = board.TheLevel().FindBestMatch(moved ? moved->id : 0);
    EXPECT_EQ(match.length(), row.expected.pieces) << row.what;
    EXPECT_EQ(match.powerUp, row.expected.special) << row.what;
    if (match.powerUp != Jewel::kPlain) {
      const Ref<Jewel> special = board.Piece(row.expected.at.column, row.expected.at.row);
      EXPECT_TRUE(special && special->id == match.powerUpId) << row.what;
    }
  }
}

// The plain way to find out whether a move exists: swap every pair and look for three in a row.
bool SomeSwapMatches(Board& board, int columns, int rows) {
  std::vector<std::string> color(static_cast<std::size_t>(columns * rows));
  const auto at = [&](int column, int row) -> std::string& {
    return color[static_cast<std::size_t>(row * columns + column)];
  };
  for (int column = 0; column < columns; ++column) {
    for (int row = 0; row < rows; ++row) at(column, row) = board.Piece(column, row)->color;
  }
  const auto hasRun = [&] {
    for (int column = 0; column < columns; ++column) {
      for (int row = 0; row < rows; ++row) {
        const auto same = [&](int c, int r) {
          return c < columns && r < rows && at(c, r) == at(column, row);
        };
        if ((same(column + 1, row) && same(column + 2, row)) ||
            (same(column, row + 1) && same(column, row + 2))) {
          return true;
        }
      }
    }
    return false;
  };
  const auto trySwap = [&](int column, int row, int column2, int row2) {
    if (column2 >= columns || row2 >= rows) return false;
    std::swap(at(column, row), at(column2, row2));
    const bool found = hasRun();
    std::swap(at(column, row), at(column2, row2));
    return found;
  };
  for (int column = 0; column < columns; ++column) {
    for (int row = 0; row < rows; ++row) {
      if (trySwap(column, row, column + 1, row) || trySwap(column, row, column, row + 1)) return true;
    }
  }
  return false;
}

TEST(Hints, AreMissingExactlyWhenNoSwapCounts) {
  int without = 0;
  Board board("r g b p", "g b p r", "b p r g", "p r g b");
  engine::Random dice(7);
  static constexpr const char* kColors[] = {"red", "green", "blue", "pink", "yellow"};
  for (int round = 0; round < 1000; ++round) {
    for (int column = 0; column < 4; ++column) {
      for (int row = 0; row < 4; ++row) {
        const Ref<Jewel> jewel = board.Piece(column, row);
        do {  // no run stands on a board at rest
          jewel->color = jewel->Object().tag = kColors[dice.Range(0, 5)];
        } while (board.TheLevel().FindAllMatches().length > 0 && dice.Range(0, 50) > 0);
      }
    }
    if (board.TheLevel().FindAllMatches().length > 0) continue;
    const bool expected = SomeSwapMatches(board, 4, 4);
    without += !expected;
    ASSERT_EQ(board.TheLevel().GetHintList().length() > 0, expected) << board.Text();
  }
  EXPECT_GT(without, 50);
}

TEST(Hints, AnOrbIsNotSwappedWithAShellToLineUpWithOthers) {
  Board board("@ . @ @");
  board.Put({1, 0}, 116);
  std::vector<Match> moves;
  board.TheLevel().AppendMovesOf(board.Piece(0, 0), moves);
  EXPECT_EQ(moves.size(), 0u);
}

TEST(Hints, SpecialMovesComeFirst) {
  {
    Board board("r g @ @", "g r y b");
    const Match both = board.TheLevel().GetHintList();
    ASSERT_EQ(both.length(), 2);
    EXPECT_EQ(both.clearNum, 1000);
  }
  Board board("r g y b", "g r- y b", "r y b g");
  EXPECT_EQ(board.TheLevel().GetHintList().length(), 1);  // a click on it
}

}  // namespace
