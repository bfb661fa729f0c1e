#include <gtest/gtest.h>

#include <cmath>
#include <map>
#include <string>
#include <vector>

#include "board/ObstacleBuilder.h"
#include "obstacles/ground/CellBackgroundControl.h"
#include "obstacles/ground/LevelBackgroundDisplay.h"
#include "support/Board.h"

namespace {

// The rim as it is seen, half a cell a letter: sides tell where they face, corners how they bend, and X is a
// pinch, where two corners meet.
std::string Outline(const std::vector<std::string_view>& cells) {
  static const std::map<std::string, std::string> kPieces = {
      {"edge(Clone)", ">^<v"}, {"cornerout(Clone)", "7rLJ"}, {"cornerin(Clone)", "LJ7r"}};
  const Board board(cells, {});
  board.Game().CreateBorder();
  const int rows = static_cast<int>(cells.size());
  std::vector<std::string> lines(2 * rows + 1, std::string(cells[0].size() + 2, ' '));
  for (const SceneObject* piece : board.Game().levelBackgroundDisplay->Object().Children()) {
    const auto letters = kPieces.find(piece->Name());
    if (letters == kPieces.end()) continue;
    const engine::Vec3 place = piece->Position();
    char& letter = lines.at(2 * rows - std::lround(2 * place.y + 1)).at(std::lround(2 * place.x + 1));
    letter = letter == ' ' ? letters->second.at(std::lround(piece->LocalRotation() / 90)) : 'X';
  }
  std::string text = "\n";
  for (const std::string& line : lines) text += line + '\n';
  return text;
}

}  // namespace

std::vector<Cell> Passages(const Board& board) {
  std::vector<Cell> seen;
  for (const SceneObject* tile : board.Game().levelBackgroundDisplay->Object().Children()) {
    if (const auto* cell = tile->Get<CellBackgroundControl>().get();
        cell && tile->Name().starts_with("passage"))
      seen.push_back({cell->column, cell->row});
  }
  return seen;
}

TEST(Ground, RimClosesRoundAnyShape) {
  EXPECT_EQ(Outline({". .", ". ."}), R"(
r^^^7
<   >
<   >
<   >
LvvvJ
)");
  EXPECT_EQ(Outline({". #", ". ."}), R"(
r^7  
< >  
< L^7
<   >
LvvvJ
)");
  EXPECT_EQ(Outline({". . .", ". # .", ". . ."}), R"(
r^^^^^7
<     >
< rv7 >
< > < >
< L^J >
<     >
LvvvvvJ
)");
  EXPECT_EQ(Outline({"# .", ". #"}), R"(
  r^7
  < >
r^XvJ
< >  
LvJ  
)");
  EXPECT_EQ(Outline({". . .", ". ~ .", ". ~ ."}), R"(
r^^^^^7
<     >
< rv7 >
< > < >
< > < >
< > < >
LvJ LvJ
)") << "pieces fall through a passage, but it is no ground";
}

TEST(Ground, PassagesAreSeenOnlyBetweenCellsThatTakePieces) {
  const Board board({". . ~ . . .", "~ ~ . ~ # ~", ". ~ . # ~ .", ". # . . . ."}, {});
  constexpr int kPond = 601;
  board.Game().level->Map.Set(5, 3, kPond);
  board.Game().CreateBorder();
  EXPECT_EQ(Passages(board), (std::vector<Cell>{{0, 2}}));
}

TEST(Ground, AGapThatUnseenTeleportersCrossLooksLikeAPassage) {
  const Board board({.change = [](LevelData& level) { level.HideSend = true; }}, ". .", "# #", "# #", ". .");
  for (const auto& [row, code] : {std::pair{3, 101}, {0, 102}})
    board.Game().AddItem({.name = "Teleporter", .position = {1, row}, .id = code});
  board.Game().level->InitLevel();
  board.Game().CreateBorder();
  board.Game().levelBackgroundDisplay->ShowUnseenWays(*board.Game().level);
  EXPECT_EQ(Passages(board), (std::vector<Cell>{{1, 1}, {1, 2}}));
}

TEST(Ground, AnExitArrowStandsOnlyWhereFruitCanLeave) {
  const Board board({". .", ". ."}, {});
  Level& level = *board.Game().level;
  constexpr int kPond = 601;
  level.Map.Set(0, 0, kPond);
  level.BananaCount = 1;
  board.Game().CreateBorder();
  EXPECT_EQ(level.ArrowEffects.size(), 1u) << "none below the pond";
}
