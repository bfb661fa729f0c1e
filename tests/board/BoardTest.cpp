#include "support/Board.h"

TEST(Board, ReadsBackWhatWasDrawn) {
  const Board board("r  g  #  @ ", "b- p| .  ~ ", "y* b  r  g ");
  EXPECT_EQ(board.Piece(0, 0)->color, "yellow");
  EXPECT_EQ(board.TheLevel().Columns, 7);
  EXPECT_TRUE(board.TheLevel().IsCellEmpty(2, 1));
  EXPECT_TRUE(board.Is("r g # @", "b- p| . ~", "y* b r g"));
}

TEST(Board, PrintsBothBoardsWhenTheyDiffer) {
  const Board board("r g", "b .");
  const testing::AssertionResult result = board.Is("r g", "b y");
  EXPECT_FALSE(result);
  EXPECT_STREQ(result.message(), "the board is\nr  g\nb  .\nand should be\nr  g\nb  y\n");
}
