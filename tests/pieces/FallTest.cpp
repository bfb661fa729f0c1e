#include <vector>

#include "board/Level.h"
#include "obstacles/ground/Rope.h"
#include "support/Board.h"

namespace {

int FramesToLand(Board& board, const Jewel& jewel) {
  int frames = 0;
  while (!jewel.IsLanded && frames < 100) {
    board.world.Step();
    ++frames;
  }
  return frames;
}

// A column with a red jewel at the top.
std::vector<std::string_view> Shaft(int cells) {
  std::vector<std::string_view> rows(cells + 1, ".");
  rows.front() = "r";
  return rows;
}

}  // namespace

TEST(Fall, IsPulledHarderWithEachCell) {
  struct Case {
    int cells, frames;
  };
  for (const Case fall : {Case{1, 12}, {2, 19}, {4, 28}, {8, 39}}) {
    Board board(Shaft(fall.cells), {});
    const Ref<Jewel> jewel = board.Piece(0, fall.cells);
    board.world.Step();
    EXPECT_EQ(1 + FramesToLand(board, *jewel), fall.frames) << fall.cells << " cells";
    EXPECT_EQ(jewel->Object().Position(), engine::Vec3(0, 0));
  }
}

TEST(Fall, BeginsAnewInTheNextLife) {
  Board board(Shaft(8), {});
  const Ref<Jewel> jewel = board.Piece(0, 8);
  board.world.Run(0.4);
  jewel->Object().SetActive(false);
  jewel->row = 1;
  jewel->Object().SetPosition({0, 1});
  jewel->Object().SetActive(true);
  EXPECT_EQ(FramesToLand(board, *jewel), 12);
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
      {"into a line, the last one, too", {"r # #", ". r r"}, {". # #", ". . ."}},
  };
  for (const Case& fall : cases) {
    Board board(fall.before, {});
    board.Run();
    EXPECT_TRUE(board.IsBoard(fall.after)) << fall.what;
  }
}

TEST(Fall, OvertakesNobodyAcrossHoles) {
  Board board({"r", "g", "b", ".", "~", "~", "~", "~", ".", ".", "."}, {});
  const Ref<Jewel> pieces[] = {board.Piece(0, 8), board.Piece(0, 9), board.Piece(0, 10)};
  const auto height = [&](int piece) { return pieces[piece]->Object().Position().y; };
  for (int frame = 0; frame < 60; ++frame) {
    board.world.Step();
    for (const int piece : {0, 1}) ASSERT_GT(height(piece + 1), height(piece) + 0.7f) << frame;
  }
  EXPECT_EQ(height(0), 0);
}

// Each cell above holes makes it faster by half.
TEST(Fall, NeverJumpsACell) {
  Board board({"r", ".", ".", ".", ".", ".", "~", ".", ".", ".", "."}, {});
  const Ref<Jewel> jewel = board.Piece(0, 10);
  for (int frame = 0; frame < 60; ++frame) {
    const float before = jewel->Object().Position().y;
    board.world.Step();
    ASSERT_GT(jewel->Object().Position().y, before - 0.8f) << frame;
  }
  EXPECT_EQ(jewel->Object().Position().y, 0);
}

// The one before has just set off, and those behind come from high above.
TEST(Fall, RunsIntoNobody) {
  Board board({"r", ".", ".", ".", ".", "g", "b", "y"}, {});
  const Ref<Jewel> first = board.Piece(0, 2), second = board.Piece(0, 7);
  board.world.Run(0.4);
  board.Piece(0, 0)->Object().SetActive(false);
  board.Game().SetIsLanded(false);
  for (int frame = 0; frame < 60; ++frame) {
    board.world.Step();
    ASSERT_GT(second->Object().Position().y, first->Object().Position().y + 0.99f) << frame;
  }
  EXPECT_EQ(second->Object().Position().y, 2);
}

// Green would slide into the cell below the holes.
TEST(Fall, SlidesIntoNobodysWay) {
  Board board({". r", ". ~", ". ~", "g .", "b .", "y ."}, {});
  const Ref<Jewel> falling = board.Piece(1, 5), sliding = board.Piece(0, 2);
  for (int frame = 0; frame < 60; ++frame) {
    board.world.Step();
    const engine::Vec3 apart = sliding->Object().Position() - falling->Object().Position();
    ASSERT_GT(std::max(std::abs(apart.x), apart.y), 0.7f) << frame;
  }
  EXPECT_TRUE(board.Is(". .", ". ~", ". ~", ". .", "b g", "y r"));
}

// Both fruits come to rest on a jewel; below the left one the board has an exit.
TEST(Fall, OnlyAnExitTakesAFruitOutAndNoBlast) {
  constexpr int kFruit = 8;
  Board board({.change = [](LevelData& level) { level.FruitDrop = {{.column = 0, .row = 1}}; }}, ". # .",
              ". # .", "r # g");
  for (const int column : {0, 2}) board.Put({column, 2}, kFruit);
  board.Game().SetIsLanded(false);
  board.Run();
  EXPECT_FALSE(board.Piece(0, 1));
  const Ref<Jewel> other = board.Piece(2, 1);
  ASSERT_TRUE(other && other->IsFruit);
  for (const bool isBlast : {false, true}) board.Hit({2, 1}, {.powerup = isBlast, .is_effect_hit = isBlast});
  EXPECT_EQ(board.Piece(2, 1), other);
  board.Hit({2, 0});
  EXPECT_FALSE(board.Piece(2, 0)) << "the lowest row is an exit, too";
}

TEST(Fall, StopsAtRopesAndUnderCovers) {
  Board board("r g b", ". . .");
  Rope& rope = SceneObject::Make("Rope").Add<Rope>();
  rope.IsHorizontal = true;  // above the cell at the lower left
  board.Game().ropes.emplace_back(rope);
  board.TheLevel().SetTopReinforceLevel(2, 1, 20);
  board.Run();
  EXPECT_TRUE(board.Is("r . b", ". g ."));
}
