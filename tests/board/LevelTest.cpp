#include <gtest/gtest.h>

#include <set>

#include "board/Level.h"
#include "board/LevelFactory.h"
#include "obstacles/Templates.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"
#include "support/Board.h"

namespace {

// What the rules say of the middle cell of a column of three, with nothing or a piece above it.
TEST(Level, SaysWhereAPieceMayGo) {
  struct Case {
    const char* what;
    int code, cover;
    bool empty, locked;
  };
  constexpr Case cases[] = {
      {"free", 1, 0, true, false},
      {"free, drawn as empty", -1, 0, true, false},
      {"no cell", 0, 0, false, false},
      {"hole", -2, 0, false, false},
      {"chained piece", 15, 0, true, true},
      {"crate", 20, 0, false, false},
      {"teleporter", 104, 0, true, false},
      {"just past the teleporters", 110, 0, false, false},
      {"lily pad", 115, 0, true, false},
      {"last butterfly", 2157, 0, true, false},
      {"just past it", 2158, 0, false, false},
      {"iron box", 3299, 0, true, false},
      {"special", 10068, 0, true, false},
      {"just past the specials", 10069, 0, false, false},
      {"cloud", 1, 9, true, false},
      {"cover", 1, 3, false, true},
  };
  const Board board(".", ".", ".");
  Level& level = board.TheLevel();
  for (const Case& one : cases) {
    SCOPED_TRACE(one.what);
    level.setLevelMapCodeAtLocation(one.code, 0, 1);
    level.setTopMapCodeAtLocation(one.cover, 0, 1);
    EXPECT_EQ(level.IsCellEmpty(0, 1), one.empty);
    EXPECT_EQ(level.IsCellLocked(0, 1), one.locked);
  }
}

TEST(Level, LetsPiecesSlideInWhereNothingComesFromAbove) {
  EXPECT_FALSE(Board("r", ".", ".").TheLevel().AllowSideMove(0, 1));
  EXPECT_TRUE(Board("#", ".", ".").TheLevel().AllowSideMove(0, 1));

  const Board covered("r", ".", ".");
  covered.TheLevel().setTopMapCodeAtLocation(2, 0, 2);
  EXPECT_TRUE(covered.TheLevel().AllowSideMove(0, 1));
  EXPECT_FALSE(covered.TheLevel().AllowSideMove(-1, 0));
}

TEST(Level, AnswersForCellsOutside) {
  const Board board("r");
  Level& level = board.TheLevel();
  level.setLevelMapCodeAtLocation(20, 7, 0);
  level.SetTopReinforceLevel(-1, 0, 3);
  EXPECT_EQ(level.getLevelMapCodeAtLocation(7, 0), -1);
  EXPECT_EQ(level.getLevelMapCodeAtLocation2(7, 0), -2);
  EXPECT_EQ(level.getLevelMapItemAtLocation(7, 0), 0);
  EXPECT_TRUE(level.IsCellLocked(7, 0));
  EXPECT_FALSE(level.GetBlockAtLocation(7, 0));
}

TEST(Level, IsWonWhenNothingIsLeft) {
  struct Case {
    const char* what;
    void (*change)(Level& level);
    bool completed;
  };
  constexpr Case cases[] = {
      {"all done", [](Level&) {}, true},
      {"a crate left", [](Level& level) { level.ObstacleNum3 = 1; }, false},
      {"a fruit to come", [](Level& level) { level.BananaLeft = 1; }, false},
      {"leaves have spread far enough",
       [](Level& level) {
         level.LeavesSpreadNum = 12;
         level.ObstacleName2 = "LeavesSpread";
         level.ObstacleNum2Max = 12;
       },
       true},
      {"one cell is missing",
       [](Level& level) {
         level.LeavesSpreadNum = 12;
         level.ObstacleName2 = "LeavesSpread";
         level.ObstacleNum2Max = 13;
       },
       false},
      {"coins may still come", [](Level& level) { level.ObstacleName1 = "SilverCoin"; }, false},
  };
  const engine::World world({.templates = AddObstacleTemplates});
  for (const Case& one : cases) {
    LevelData nothing;
    nothing.ObstacleName.clear();
    Level level(nothing);
    one.change(level);
    EXPECT_EQ(level.IsLevelCompleted(), one.completed) << one.what;
  }
}

TEST(Level, IsWonWhenAllFruitsThatItAsksForHaveLeft) {
  Board board(". . .");
  board.Ask({});
  board.TheLevel().BananaLeft = 2;
  for (int column = 0; column < 3; ++column) board.Put({column, 0}, 8);  // one more than it asks for
  for (int column = 0; column < 2; ++column) {
    EXPECT_FALSE(board.TheLevel().IsLevelCompleted());
    board.Piece(column, 0)->Object().SetActive(false);
  }
  EXPECT_TRUE(board.TheLevel().IsLevelCompleted());
}

TEST(Level, HasTheMovesThatSettingsAndBossesLeave) {
  const engine::World world;
  Configure& settings = *Configure::instance();
  GameData& player = *GameData::instance();
  LevelData data;
  data.LevelNumber = 12;
  settings.LevelMoveDict[12] = 25;
  settings.LevelMoveAddDict[12] = 3;
  EXPECT_EQ(Level(data).MaxMoves, 28);
  settings.LevelMoveAddDict[12] = -40;
  EXPECT_EQ(Level(data).MaxMoves, 1);

  struct Case {
    int moves;
    float taken;
    int left;
  };
  data.LevelNumber = 13;
  for (const Case& one :
       {Case{25, 0.5f, 12}, {25, 0.75f, 6}, {3, 0.5f, 1}, {3, 1, 20}, {0, 0.5f, 15}, {100, 0.8f, 19}}) {
    data.MaxMoves = one.moves;
    player.Set_LevelInfo(4, 0, 0, "", "", one.taken);
    EXPECT_EQ(Level(data).MaxMoves, one.left) << one.moves << " moves, " << one.taken << " taken";
  }
}

TEST(LevelFactory, RefusesNumbersOutsideTheCatalogue) {
  const Board board("r");
  EXPECT_EQ(LevelFactory::GetLevel(100)->LevelNumber, 100);
  for (const int number : {-99, 4101, 9900, 10001, 40000, 40101}) {
    try {
      LevelFactory::GetLevel(number);
      ADD_FAILURE() << number;
    } catch (const std::out_of_range& error) {
      EXPECT_EQ(std::string(error.what()), "Level number(" + std::to_string(number) + ") is out of range");
    }
  }
}

TEST(Level, PicksCellsAndPieces) {
  const Board board("r g b", "g r* b", "b b y");
  const Level& level = board.TheLevel();
  EXPECT_EQ(level.GetNeighborCellsBomb(0, 0, false).size(), 8u);
  EXPECT_EQ(level.GetNeighborCellsBomb(3, 3, true).size(), 48u);
  std::vector<Cell> two = {{1, 1}, {2, 2}};
  Level::ShuffleNeighbors(two);
  EXPECT_EQ(two, (std::vector<Cell>{{2, 2}, {1, 1}}));
  EXPECT_EQ(level.GetRandomPowerUpJewel(), board.Piece(1, 1));
  EXPECT_TRUE(level.GetRandomNonePowerUpJewelList(0).empty());
  EXPECT_EQ(level.GetRandomNonePowerUpJewelList(12).size(), 12u);
  board.Piece(0, 0)->IsButterfly = true;
  EXPECT_NE(level.GetRandomNonePowerUpJewelList(7)[0], board.Piece(0, 0)) << "a booster for a butterfly";
}

TEST(Level, PicksPiecesForBoostersAllOverTheBoard) {
  const Board board("r # g b y p r g b y");
  const Level& level = board.TheLevel();
  std::set<int> columns;
  for (int i = 0; i < 60; ++i) columns.insert(level.GetRandomNonePowerUpJewelList(4)[0]->column);
  EXPECT_EQ(columns, (std::set{2, 3, 4, 5, 6, 7, 8, 9})) << "the first one is shut in and can't be swapped";
}

}  // namespace
