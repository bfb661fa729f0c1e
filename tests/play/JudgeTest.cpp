#include "play/Foresight.h"
#include "play/Judge.h"
#include "support/Board.h"

namespace {

Cell CellOf(const Ref<Jewel>& piece) { return {piece->column, piece->row}; }

TEST(Judge, AimsALineAtAHardRock) {
  Board board("r| g b", "b  y g", "g  . y");
  board.Put({1, 0}, "HardRock1");
  board.Ask({"HardRock"});
  const Match move = Judge(board.TheLevel()).BestMove();
  ASSERT_EQ(move.length(), 2);
  EXPECT_EQ(CellOf(move.jewels[1]), (Cell{1, 2}));
}

TEST(Judge, HasNoAimWhereNoMoveReachesWhatIsWanted) {
  for (const bool isNear : {true, false}) {
    Board board("r r g r", "b y p b", "y p b y", "p b y .");
    board.Put({2, isNear ? 2 : 0}, "Crate");
    board.Ask({"Crate"});
    Judge judge(board.TheLevel());
    ASSERT_GT(judge.BestMove().length(), 0);
    EXPECT_EQ(judge.HasAim(), isNear);
  }
}

// Once the reds have gone, two greens fall beside a gap that the green below can close.
TEST(Foresight, SeesTheFourThatAMatchBringsWithinASwap) {
  const Board board("g g b y p",  //
                    "r r g g y",  //
                    "b y r b p");
  EXPECT_EQ(Foresight(board.TheLevel()).LongestAfter({2, 1}, {2, 0}), 4);
}

}  // namespace
