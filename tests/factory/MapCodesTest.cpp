#include <gtest/gtest.h>

#include <string>

#include "factory/ItemRegistry.h"
#include "factory/MapCodes.h"
#include "obstacles/Crate.h"
#include "obstacles/floor/Leaves.h"
#include "obstacles/floor/LeavesSpread.h"
#include "obstacles/floor/Penguin.h"
#include "obstacles/ghosts/Ghost.h"
#include "obstacles/ground/Teleporter.h"
#include "support/Board.h"
#include "support/Mode.h"

namespace {

// One free cell, on which every code is tried. The map says the code before, as it does when a board is
// built.
class MapCodes : public testing::Test {
 protected:
  void Create(int code, bool initial = true) {
    level.Map.Set(0, 0, code);
    board.Game().CreateItem(code, 0, 0, initial, true);
  }

  void Clear() {
    level.MapTop.Set(0, 0, 0);
    while (const Ref<Jewel> piece = board.Piece(0, 0)) piece->Object().SetActive(false);
    while (const Ref<Block> block = level.GetBlockAtLocation(0, 0)) block->Object().DestroyNow();
  }

  Board board{"."};
  Level& level = board.TheLevel();
};

TEST_F(MapCodes, EachMakesItsPiece) {
  const struct {
    int code;
    const char* piece;  // as the text board has it
    int map;            // what the map says afterwards
  } cases[] = {{-3, "b", 1},     {-5, "r", 1},         {-14, "g", 1},        {1, nullptr, 1},
               {4, "@", 4},      {10, nullptr, 10},    {10000, nullptr, 1},  {10015, "r-", 1},
               {10027, "y|", 1}, {10036, "p-", 10},    {10056, "p*", 10056}, {10048, "b|", 10},
               {0, "#", 0},      {-1, "-1", -1},       {-2, "~", -2},        {23, "23", 23},
               {53, "53", 53},   {1053, "1053", 1053}, {20, "20", 20}};
  for (const auto& [code, piece, map] : cases) {
    Create(code);
    if (piece) EXPECT_TRUE(board.Is(piece)) << code;
    EXPECT_EQ(level.Map.Get(0, 0), map) << code;
    Clear();
  }
}

TEST_F(MapCodes, LinesLieAndStandByTurns) {
  for (const char* line : {"-", "|", "-"}) {
    Create(2);
    EXPECT_EQ(board.Text().substr(1, 1), line);
    Clear();
  }
}

TEST_F(MapCodes, UnderLeavesAPieceMayComeLater) {
  for (const bool isFilled : {true, false}) {
    level.PreSpawnLevel = isFilled;
    Create(18);
    EXPECT_EQ(static_cast<bool>(board.Piece(0, 0)), isFilled);
    if (!isFilled) EXPECT_EQ(level.Map.Get(0, 0), -1);
    Clear();
  }
}

TEST_F(MapCodes, ACoveredCellGetsItsPieceFromTheStart) {
  for (const bool initial : {true, false}) {
    level.MapTop.Set(0, 0, 2);
    Create(1, initial);
    level.MapTop.Set(0, 0, 0);
    EXPECT_EQ(static_cast<bool>(board.Piece(0, 0)), initial);
    Clear();
  }
}

TEST_F(MapCodes, ACoveredObstacleGetsNoPiece) {
  level.MapTop.Set(0, 0, 2);
  Create(76);  // a jewel would follow it
  level.MapTop.Set(0, 0, 0);
  EXPECT_FALSE(board.Piece(0, 0));
}

TEST_F(MapCodes, AWonLevelMakesNoMoreSpecials) {
  AnyMode::Set(GameModes::LevelCleared);
  Create(10013);
  EXPECT_TRUE(board.Is("b"));
  EXPECT_EQ(level.Map.Get(0, 0), 10013);
}

TEST(CreateItem, DrawsNoColorThatMatches) {
  for (const bool mayMatch : {false, true}) {
    Board board("r r .", "b g r", "g b r");
    board.Game().CheckSameColorPer = 100;
    int reds = 0;
    for (int i = 0; i < 100; ++i) {
      board.Game().CreateItem(1, 2, 2, true, !mayMatch);
      const Ref<Jewel> piece = board.Piece(2, 2);
      reds += piece->color == "red";
      piece->Object().SetActive(false);
    }
    EXPECT_EQ(reds > 0, mayMatch);
  }
}

// The board is built from the lower left, so the last red one isn't there yet.
TEST(CreateItem, DrawsNoColorThatTheMapWouldCompleteToALine) {
  constexpr int kRed = -5;
  Board board("r . .");
  board.TheLevel().Map.Set(2, 0, kRed);
  for (int i = 0; i < 100; ++i) {
    board.Game().CreateItem(1, 1, 0, true, true);
    const Ref<Jewel> piece = board.Piece(1, 0);
    ASSERT_NE(piece->color, "red");
    piece->Object().SetActive(false);
  }
}

TEST(CreateCell, ThrowsAPieceOrLeavesItToTheFactory) {
  Board board(". . .");
  board.TheLevel().BananaLeft = 3;
  const int codes[] = {8, 10023, 20};
  for (int column = 0; column < 3; ++column) board.Game().CreateCell(codes[column], column, 0, "");
  EXPECT_TRUE(board.Piece(0, 0)->IsFruit);
  EXPECT_EQ(board.TheLevel().BananaLeft, 2);
  EXPECT_EQ(board.SpecialAt(1, 0), Special::Line);
  EXPECT_FALSE(board.Piece(1, 0)->Horizontal);
  EXPECT_TRUE(board.TheLevel().GetBlockAtLocation(2, 0));
}

// Dealt anew, a cell gets a plain jewel if its code stands for any piece, and keeps its code.
TEST_F(MapCodes, DealtAnewEveryPieceIsPlain) {
  std::string codes;
  bool wasPiece = false;
  for (int code = -30; code < 10100; ++code) {
    if (code == 2200) code = 3000;  // free for new kinds
    Create(code, false);
    const Ref<Jewel> piece = board.Piece(0, 0);
    if (static_cast<bool>(piece) != wasPiece)
      codes += wasPiece ? ".." + std::to_string(code - 1) : " " + std::to_string(code);
    wasPiece = static_cast<bool>(piece);
    if (piece) EXPECT_TRUE(piece->pool == Pieces::jewels && piece->PowerUp == Jewel::kPlain) << code;
    EXPECT_EQ(level.Map.Get(0, 0), code);
    EXPECT_FALSE(level.GetBlockAtLocation(0, 0)) << code;
    Clear();
  }
  EXPECT_EQ(
      codes,
      " -19..-13 -8..-3 1..19 115..116 1000..1030 2000..2157 2177..2178 2180..2180 3000..3299 10000..10068");
}

// The factory knows these names, and makes nothing of them.
bool MakesNothing(std::string_view name) {
  constexpr std::string_view kEmpty[] = {"ColorJarWhite",  "SilverCoin",    "SilverDoll",
                                         "GoldenDoll",     "Feather",       "ReinforceNew_1",
                                         "ReinforceNew_2", "ReinforceNew_3"};
  return std::ranges::count(kEmpty, name) > 0;
}

template <class... Kinds>
bool AnyStands() {
  return (SceneObject::FindFirst<Kinds>() || ...);
}

TEST_F(MapCodes, EveryNameMakesItsItem) {
  for (const auto& [name, row] : ItemRegistry::instance().Rows()) {
    board.Restart();
    board.TheLevel().PuzzleType = 0;
    board.Game().AddItem({.name = name, .position = {0, 0}, .id = name == "Teleporter" ? 101 : -1});
    const bool made = AnyStands<Block, Ghost, Leaves, LeavesSpread, Penguin, Jewel, Teleporter>();
    EXPECT_NE(made, MakesNothing(name)) << name;
  }
}

TEST_F(MapCodes, EveryCodeMakesItsItemOrPiece) {
  for (int code = -30; code < 10100; ++code) {
    const std::optional<ItemOfCode> item = FindItemOfCode(code);
    const PieceOfCode* what = FindPieceOfCode(code);
    if (item) EXPECT_TRUE(ItemRegistry::instance().Find(item->name)) << code << ": " << item->name;
    if (item || !what) continue;
    Create(code);
    const Ref<Jewel> piece = board.Piece(0, 0);
    ASSERT_TRUE(piece) << code;
    EXPECT_EQ(piece->pool, what->pool) << code;
    EXPECT_EQ(level.IsCellLocked(0, 0), static_cast<bool>(level.GetBlockAtLocation(0, 0))) << code;
    Clear();
  }
}

}  // namespace
