#include <gtest/gtest.h>

#include "play/Pilot.h"
#include "state/config/Configure.h"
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

TEST(Turn, AMatchWithABombIsWorkedOffOnce) {
  Board board("r* y r # b g b", "g r g # y b y");
  Configure::instance()->s5_ab_powerup_trigger = 0;
  board.Game().SwipeJewels(board.Piece(1, 0), board.Piece(1, 1));
  board.Game().SwipeJewels(board.Piece(5, 0), board.Piece(5, 1));
  int most = 0;
  EXPECT_TRUE(board.world.RunUntil(
      [&] {
        most = std::max(most, board.Game().shakingBombs);
        return board.Rests();
      },
      2.5));
  EXPECT_EQ(most, 1);
}

TEST(Turn, AGatheredPieceThatIgnoresItsHitGoesBackAndFalls) {
  Board board("b r r y r", "g g b r g");
  const Ref<Jewel> stubborn = board.Piece(1, 1);
  stubborn->hitCoolDown = 5;
  board.Swipe({3, 0}, Up);
  EXPECT_EQ(Pilot::FindFault(board.Game()), "");
  board.Hit({1, 0});
  EXPECT_EQ(board.Piece(1, 0), stubborn);
}

TEST(Turn, ASpecialThatIsShotWhileItIsMadeDoesNotReturnToAFullCell) {
  Board board({.refill = true}, "r r y r", "g b r g", "b g p b", "p y b y");
  const Ref<Jewel> creator = board.Piece(2, 2);
  board.Game().SwipeJewels(creator, board.Piece(2, 3));
  ASSERT_TRUE(board.world.RunUntil([&] { return board.Game().JewelTogether; }));
  creator->OnHit({.is_effect_hit = true, .powerup = Hit::kLine});
  board.Run();
  EXPECT_EQ(Pilot::FindFault(board.Game()), "");
}

TEST(Turn, AShiftingJewelThatIsShotWhileItBecomesASpecialKeepsItsColor) {
  Board board("r r . r");
  board.Put({2, 0}, -15);
  const Ref<Jewel> creator = board.Piece(2, 0);
  creator->SetRandomColor("red", true);
  board.Game().ProcessMatch(board.TheLevel().FindBestMatch(creator->id));
  ASSERT_TRUE(board.world.RunUntil([&] { return board.Game().JewelTogether; }));
  creator->OnHit({.is_effect_hit = true, .powerup = Hit::kLine});
  board.Run();
  ASSERT_EQ(board.SpecialAt(2, 0), Special::Line);
  EXPECT_EQ(board.Piece(2, 0)->color, "red");
}

// Blue is asked for, and so it stays where it is; the pairs of green are specials, and stay too.
TEST(Turn, NoDealLeavesAMatchStanding) {
  for (std::uint64_t seed = 1; seed <= 8; ++seed) {
    Board board({.seed = seed}, "b r- y b p g| r", "b r- p b y g| r", "y g r y r p y", "r y p g p b b",
                "g p y r y g r");
    for (int deal = 0; deal < 5; ++deal) {
      board.Game().ForceReSpawn();
      ASSERT_TRUE(board.world.RunUntil([&] { return board.Game().AllowMove; }));
      ASSERT_EQ(board.TheLevel().FindBestMatch().length(), 0) << seed << '\n' << board.Text();
      board.world.Run(0.2);
    }
  }
}

TEST(Turn, ADealFindsTheOnlyMoveThatTheCellsAllow) {
  const std::vector<std::string_view> boards[] = {
      {"# r #", "g p y"},
      {"# # r", "g p y"},
      {"r g p y"},
      {"# # b", "b g b"},  // blue is asked for, and has to go all the same
  };
  for (const auto& rows : boards) {
    for (std::uint64_t seed = 1; seed <= 6; ++seed) {
      Board board(rows, {.seed = seed});
      board.Game().ForceReSpawn();
      ASSERT_TRUE(board.world.RunUntil([&] { return board.Game().AllowMove; }));
      EXPECT_GT(board.TheLevel().GetHintList().length(), 0) << seed << '\n' << board.Text();
    }
  }
}

TEST(Turn, ADealUsesTheChainedPiecesThatStay) {
  constexpr int kChained = 10;
  for (std::uint64_t seed = 1; seed <= 6; ++seed) {
    Board board({.seed = seed}, "# y #", "g p r");
    board.TheLevel().setLevelMapCodeAtLocation(kChained, 2, 0);
    ASSERT_TRUE(board.Piece(2, 0)->IsLocked());
    board.Game().ForceReSpawn();
    ASSERT_TRUE(board.world.RunUntil([&] { return board.Game().AllowMove; }));
    EXPECT_GT(board.TheLevel().GetHintList().length(), 0) << seed << '\n' << board.Text();
  }
}

TEST(Turn, ADealMovesButterfliesWhereNothingElseHelps) {
  constexpr int kOneColor = 2053, kAnother = 2054;
  Board board("# . #", ". . .");
  for (const Board::At cell : {Board::At{0, 0}, {1, 0}, {1, 1}}) board.Put(cell, kOneColor);
  board.Put({2, 0}, kAnother);
  ASSERT_EQ(board.TheLevel().GetHintList().length(), 0) << board.Text();
  board.Game().ForceReSpawn();
  ASSERT_TRUE(board.world.RunUntil([&] { return board.Game().AllowMove; }));
  EXPECT_GT(board.TheLevel().GetHintList().length(), 0) << board.Text();
}

// Or the lines would be played that it is about to take back, and their special would come to a full cell.
TEST(Turn, NoCascadeBeginsWhileADealTakesPiecesAway) {
  Board board("y b b # r- g|");
  const int cascades = board.Game().ComboCount;
  board.Game().ForceReSpawn();
  ASSERT_TRUE(board.world.RunUntil([&] { return board.Game().AllowMove; }));
  EXPECT_EQ(board.Game().ComboCount, cascades);
}

}  // namespace
