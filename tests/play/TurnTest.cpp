#include <gtest/gtest.h>

#include "support/Board.h"

namespace {

struct Case {
  const char* what;
  std::vector<std::string_view> before;
  Board::At from;
  Actions direction;
  std::vector<std::string_view> after;
};

TEST(Turn, OneSwapAndItsCascade) {
  const Case cases[] = {
      {"three go", {"r y r", "g r g"}, {1, 0}, Up, {". . .", "g y g"}},
      {"a swap without a match slides back", {"r y g", "g r b"}, {1, 0}, Up, {"r y g", "g r b"}},
      {"four make a standing line on a piece that was moved up",
       {"b r r y r", "g g b r g"},
       {3, 0},
       Up,
       {"b . . r| .", "g g b y g"}},
      {"and a lying one on a piece that was moved aside",
       {"r . .", "y r .", "r . .", "r . ."},
       {1, 2},
       Left,
       {". . .", ". . .", ". . .", "r- y ."}},
      {"what falls may match again",
       {"y # #", "r # #", "r # #", "y r y"},
       {1, 0},
       Left,
       {". # #", ". # #", ". # #", ". . ."}},
  };
  for (const Case& row : cases) {
    Board board(row.before, {});
    board.Swipe(row.from, row.direction);
    EXPECT_TRUE(board.IsBoard(row.after)) << row.what;
  }
}

}  // namespace
