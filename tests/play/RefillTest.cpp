#include <algorithm>
#include <set>
#include <string>
#include <utility>
#include <vector>

#include "board/Level.h"
#include "board/PoolManager.h"
#include "play/GameManager.h"
#include "support/Board.h"

namespace {

using Codes = std::vector<int>;

Codes Take(Board& board, DropperLocation dropper, int times) {
  Codes codes;
  for (int i = 0; i < times; ++i) codes.push_back(board.Game().DropperUpdate(dropper));
  return codes;
}

TEST(Refill, ADropperGoesThroughItsListAndKeepsItsQuota) {
  Board board(".");
  EXPECT_EQ(Take(board, {}, 2), Codes({1, 1}));
  EXPECT_EQ(Take(board, {.dropList = {-3, 2}}, 3), Codes({-3, 2, -3}));
  // Both codes are lily pads: two of them, and then plain jewels.
  EXPECT_EQ(Take(board, {.dropList = {115, -3, 116}, .dropMax = {115, 2}}, 6),
            Codes({115, -3, 116, 1, -3, 1}));
  // No fruit is left to come.
  EXPECT_EQ(Take(board, {.dropList = {8}, .dropMax = {8, 5}}, 1), Codes({1}));
}

// Left a dropper, in the middle an entry below a hole, right one that hands over to the next above it.
TEST(Refill, PiecesEnterWhereTheLevelLetsThem) {
  Board board({.refill = true,
               .change =
                   [](LevelData& level) {
                     level.DropperLocations = {{.column = 0, .row = 3, .dropList = {-3, -4}}};
                     level.DropLocations = {
                         {.column = 2, .row = 1}, {.column = 4, .row = 1, .num = 1}, {.column = 4, .row = 3}};
                   }},
              "# # # # #", "# # # # .", ". # # # .", ". # # # .", ". # . # .", ". # . # .");
  board.world.Step();  // the first pieces set off
  board.Run();
  for (int row = 0; row < 4; ++row) EXPECT_EQ(board.Piece(0, row)->color, row % 2 == 0 ? "blue" : "green");
  EXPECT_TRUE(board.Piece(2, 0) && board.Piece(2, 1));
  EXPECT_TRUE(board.Piece(4, 0) && board.Piece(4, 3));
  EXPECT_FALSE(board.Piece(4, 4));  // an entry goes before the top row
  EXPECT_EQ(board.TheLevel().DropLocations.size(), 2);
}

TEST(Refill, ADropperKeepsItsPieceWhileAnotherOneOfItsColumnGives) {
  Board board({.refill = true,
               .change =
                   [](LevelData& level) {
                     level.DropperLocations = {
                         {.column = 0, .row = 2, .dropList = {-3, -5}},
                         {.column = 0, .row = 0, .dropList = {-4}},
                     };
                   }},
              ".", "#", ".");
  board.world.Step();
  board.Run();
  EXPECT_EQ(board.Piece(0, 0)->color, "green");
  EXPECT_EQ(board.Piece(0, 2)->color, "blue");
  EXPECT_EQ(board.TheLevel().DropperLocations[0].dropIndex, 1);
}

TEST(Refill, AnEntryStaysBelowAPieceThatIsHeld) {
  Board board({.refill = true,
               .change =
                   [](LevelData& level) {
                     level.DropLocations = {{.column = 0, .row = 1, .num = 1}, {.column = 0, .row = 2}};
                   }},
              "r", ".", "g");
  board.TheLevel().SetTopReinforceLevel(0, 2, 20);
  board.world.Step();
  board.Run();
  EXPECT_TRUE(board.Piece(0, 1));
}

TEST(Refill, APieceAboveAnEntryFallsFirst) {
  Board board(
      {.refill = true, .change = [](LevelData& level) { level.DropLocations = {{.column = 0, .row = 0}}; }},
      "r", ".");
  const Ref<Jewel> above = board.Piece(0, 1);
  board.world.Step();
  board.Run();
  EXPECT_EQ(board.Piece(0, 0), above);
}

TEST(Refill, AnEntryBelowARopeWaitsForNoPieceAbove) {
  Board board(
      {.refill = true,
       .change =
           [](LevelData& level) { level.DropLocations = level.HorizontalRopes = {{.column = 0, .row = 0}}; }},
      "r", ".");
  board.world.Step();
  board.Run();
  EXPECT_TRUE(board.Piece(0, 0));
}

TEST(Refill, AnEntryThatTakesOverWaitsUntilItsCellIsFree) {
  Board board({.refill = true,
               .change =
                   [](LevelData& level) {
                     level.DropLocations = {{.column = 0, .row = 0, .num = 1}, {.column = 0, .row = 1}};
                   }},
              "r", ".");
  board.Piece(0, 1)->AllowMove = false;  // it is still busy
  board.world.Run(0.2);
  EXPECT_EQ(std::ranges::count_if(PoolManager::current->GetJewels(), &Jewel::IsActive), 1);
}

TEST(Refill, EveryThirdPieceIsALilyPadUntilThereWereTwo) {
  constexpr const char* kEmpty = ". . . . . . .";
  Board board({.refill = true,
               .change =
                   [](LevelData& level) {
                     level.LilipadDropInterval = 3;
                     level.LilipadDropMax = 2;
                   }},
              kEmpty, kEmpty, kEmpty, kEmpty, kEmpty, kEmpty, kEmpty);
  board.world.Step();  // the first pieces set off
  board.Run();
  EXPECT_EQ(board.TheLevel().LilipadDropCur, 2);
}

TEST(Refill, AsManyFruitsComeAsTheLevelAsksFor) {
  Board board({.refill = true,
               .change =
                   [](LevelData& level) {
                     level.BananaCount = 3;
                     level.BananaHaveMax = 2;
                   }},
              ". . .", ". . .", ". . .");
  int came = 0, onBoard = 0;
  for (int turn = 0; turn < 12; ++turn) {
    board.Game().AddBananaOnce = true;
    for (int column = 0; column < 3; ++column) {
      if (const Ref<Jewel> piece = board.Piece(column, 0)) piece->OnHit({});  // makes room
    }
    board.world.RunUntil(
        [&] {
          const int before = std::exchange(onBoard, PoolManager::current->GetActiveFruitCount());
          came += std::max(0, onBoard - before);
          EXPECT_LE(onBoard, 2);
          return false;
        },
        2);
  }
  EXPECT_EQ(came, 3);
  EXPECT_EQ(onBoard, 0);
}

// What stands on the cell: a colour if it is always the same, a power, a kind.
std::string Describe(int code, bool thrown) {
  Board board(". . . . . . .");
  std::set<std::string> colors;
  std::string what;
  for (int i = 0; i < 12; ++i) {
    if (thrown) {
      board.Game().CreateCell(code, 0, 0, "");
    } else {
      board.TheLevel().DropperLocations = {{.column = 0, .row = 0, .dropList = {code}}};
      board.Game().DropJewels();
    }
    const Ref<Jewel> piece = board.Piece(0, 0);
    if (!piece) return "nothing";
    colors.insert(piece->color);
    what = piece->pool == Pieces::Dartses   ? "dart"
           : piece->pool != Pieces::jewels  ? "other"
           : piece->IsRandom                ? "changing"
           : piece->PowerUp == Jewel::kBomb ? "bomb"
           : piece->PowerUp == Jewel::kLine ? "line"
                                            : "jewel";
    piece->Object().SetActive(false);
  }
  return colors.size() == 1 && what != "other" ? *colors.begin() + " " + what : what;
}

TEST(Refill, CodesMeanOtherThingsWhenTheyFallOrAreThrown) {
  const struct {
    int code;
    const char *dropped, *thrown;
  } kCases[] = {
      {-3, "blue jewel", "blue jewel"}, {10015, "red line", "red line"}, {10055, "bomb", "bomb"},
      {-19, "changing", "changing"},    {2003, "jewel", "changing"},     {115, "other", "other"},
      {16, "jewel", nullptr},           {963, "jewel", nullptr},         {1021, "jewel", nullptr},
      {2061, "jewel", nullptr},         {10035, "jewel", nullptr},       {2155, "dart", "dart"},
  };
  for (const auto& row : kCases) {
    EXPECT_EQ(Describe(row.code, false), row.dropped) << row.code;
    if (row.thrown) EXPECT_EQ(Describe(row.code, true), row.thrown) << row.code;
  }
}

}  // namespace
