#include <vector>

#include "support/Board.h"

TEST(Fall, IsPulledHarderWithEachCell) {
  struct Case {
    int cells, frames;
  };
  for (const Case fall : {Case{1, 12}, {2, 19}, {4, 28}, {8, 39}}) {
    std::vector<std::string_view> rows(fall.cells + 1, ".");
    rows.front() = "r";
    Board board(rows, {});
    const Ref<Jewel> jewel = board.Piece(0, fall.cells);
    int frames = 0;
    do {
      board.world.Step();
      ++frames;
    } while (!jewel->IsLanded && frames < 100);
    EXPECT_EQ(frames, fall.frames) << fall.cells << " cells";
    EXPECT_EQ(jewel->Object().Position(), engine::Vec3(0, 0));
  }
}

TEST(Fall, FindsItsWay) {
  struct Case {
    const char* what;
    std::vector<std::string_view> before, after;
  };
  const Case cases[] = {
      {"straight down, all at once", {"r", "g", ".", "."}, {".", ".", "r", "g"}},
      {"to the left first", {"# r #", ". g ."}, {"# . #", "r g ."}},
      {"to the right, as from the left something comes down",
       {"b # #", ". r #", ". g .", ". g #"},
       {". # #", ". . #", ". g r", "b g #"}},
      {"across holes, and on", {"r", "~", "~", ".", "g"}, {".", "~", "~", "r", "g"}},
  };
  for (const Case& fall : cases) {
    Board board(fall.before, {});
    board.Run();
    EXPECT_TRUE(board.IsBoard(fall.after)) << fall.what;
  }
}
