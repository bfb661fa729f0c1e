#include <gmock/gmock.h>

#include "app/Rooms.h"
#include "board/Level.h"
#include "board/LevelFactory.h"
#include "engine/World.h"
#include "levels/LevelFile.h"

using testing::ElementsAre;

namespace {

// A file of two levels. The second one is good, whatever the fields of the first one are.
LevelFile FileWith(const std::string& fields) {
  return {"levels/7",
          R"({"Codes": {"Map": {"1": [1, 2], "8": [1, 1], "20": [1, 1], "53": [1, 1], "1052": [1, 1]}},
                          "Levels": [{"LevelNumber": 601, "Columns": 3, )" +
              fields + R"(}, {"LevelNumber": 602, "Columns": 9, "FixColumns": -0.5}]})"};
}

std::string Refusal(const LevelFile& file, int level) {
  try {
    file.GetLevel(level);
    return "";
  } catch (const std::exception& error) {
    return error.what();
  }
}

}  // namespace

TEST(LevelFile, RefusesAFaultyLevelOnly) {
  struct Case {
    std::string fields, refusal;
  };
  for (
      const Case& one : {
          Case{R"("Map": ["1 1 1", "1 1", "1 1 1"])", "Map: row 2 has 2 cells, not 3"},
          Case{R"("Map": ["1 1 1", "1 1 1"])", "Map: 2 rows, not 3"},
          Case{R"("Map": ["1 1 1", "1 2O 1", "1 1 1"])", "Map: 2O is no whole number"},
          Case{R"("Map": ["1 1 1", "1 21 1", "1 1 1"])", "Map: unknown code 21"},
          Case{R"("MapDown": ["0 0 0", "0 1 0", "0 0 0"])", "MapDown: unknown code 1"},
          Case{R"("Map": ["1 1 53", "1 1 1052", "1 1 1"])",
               "Map: code 1052 at (2,1) has no room for its 2 x 2 cells"},
          Case{R"("Map": ["53 53 1", "1052 53 1", "53 1 1"])",
               "Map: code 53 at (0,0) belongs to no large item"},
          Case{R"("MaxMove": 20)", "MaxMove: there is no such field"},
          Case{R"("MaxMoves": "20")", "MaxMoves: \"20\" is no whole number"},
          Case{R"("ShowHint": 1)", "ShowHint: 1 is neither true nor false"},
          Case{R"("FruitDrop": [[0, 3]])", "FruitDrop: (0,3) is not on the board"},
          Case{
              R"("DropperLocations": [{"column": 0, "row": 2, "isShow": 1, "dropList": [9], "dropMax": []}])",
              "DropperLocations: unknown code 9"},
      }) {
    const LevelFile file = FileWith(one.fields);
    EXPECT_EQ(Refusal(file, 601), "levels/7, level 601, " + one.refusal);
    EXPECT_EQ(Refusal(file, 602), "");
  }
  EXPECT_THROW(LevelFile("levels/7", ""), std::runtime_error);
  EXPECT_THROW(LevelFile("levels/7", R"({"Levels": [{"LevelNumber": 1}, {"LevelNumber": 1}]})"),
               std::runtime_error);
}

TEST(LevelFile, TurnsTheDrawingUpright) {
  const LevelFile file = FileWith(
      R"("Map": ["20  1 0", "1 53 53", "8 1052 53"],
         "DropperLocations": [{"column": 0, "row": 2, "isShow": 1, "dropList": [1, 8], "dropMax": [8, 1]}],
         "AllDrop": [[1, 2, "Send:101"]])");
  const LevelData level = file.GetLevel(601);
  EXPECT_EQ(level.Map.Get(0, 2), 20);
  EXPECT_EQ(level.Map.Get(0, 0), 8);
  EXPECT_EQ(level.Map.Get(2, 2), 0);
  EXPECT_EQ(level.MapPath, Grid<int>(3, 3));
  EXPECT_EQ(level.DropperLocations.at(0).dropNumList, std::vector<int>{0});
  EXPECT_THAT(level.AllDrop, ElementsAre(DropLocation{.column = 1, .row = 2, .dropName = "Send:101"}));
  EXPECT_EQ(level.SpreadCountLossCondition, 3);

  const LevelData open = file.GetLevel(602);  // nobody has drawn it
  EXPECT_TRUE(file.HasLayout(601) && !file.HasLayout(602));
  EXPECT_EQ(open.Map.Get(7, 0), 1);
  EXPECT_EQ(open.Map.Get(8, 0), 0);
  EXPECT_EQ(open.SpreadCountLossCondition, 72);
}

TEST(LevelFactory, KnowsTheFirstHundred) {
  engine::World world({.templates = AddRooms});
  int drawn = 0;
  for (int number = 1; number <= 100; ++number) {
    const auto level = LevelFactory::GetLevel(number);
    EXPECT_EQ(level->LevelNumber, number);
    EXPECT_GT(level->MaxMoves, 20);
    EXPECT_EQ(level->Score3Star, 2 * level->Score2Star);
    drawn += LevelFactory::HasLayout(number);
  }
  EXPECT_EQ(drawn, 22);
  EXPECT_FALSE(LevelFactory::HasLayout(0));

  struct Case {
    int level, openCells;
  };
  for (const Case& one : {Case{1, 29}, {5, 62}, {16, 48}, {26, 18}, {52, 77}})
    EXPECT_EQ(LevelFactory::GetLevel(one.level)->SpreadCountLossCondition, one.openCells) << one.level;

  const auto first = LevelFactory::GetLevel(1), fruit = LevelFactory::GetLevel(16);
  EXPECT_THAT(first->ObstacleName, ElementsAre("Crate", "20"));
  EXPECT_EQ(first->RealColums, 8);
  EXPECT_TRUE(first->ShowHint);
  EXPECT_THAT(fruit->ObstacleName, ElementsAre(""));
  EXPECT_FALSE(fruit->BananaDrop);
}
