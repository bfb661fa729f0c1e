#include <gmock/gmock.h>

#include "app/Rooms.h"
#include "board/Level.h"
#include "board/LevelFactory.h"
#include "engine/World.h"
#include "engine/scene/Scenes.h"
#include "levels/LevelFactories.h"
#include "play/GameManager.h"
#include "state/config/Configure.h"
#include "support/Log.h"

using testing::ElementsAre;

TEST(LevelFactory, KnowsTheFirstHundred) {
  engine::World world({.templates = AddRooms});
  for (int number = 1; number <= 100; ++number) {
    const auto level = LevelFactory::GetLevel(number);
    EXPECT_EQ(level->LevelNumber, number);
    EXPECT_GT(level->MaxMoves, 0) << number;
    EXPECT_EQ(level->Score3Star, 2 * level->Score2Star) << number;
  }
  EXPECT_FALSE(LevelFactory::HasLayout(0));
  EXPECT_EQ(LevelFactory::GetLevel(-98)->MaxMoves, 0);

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

TEST(LevelFactory, LeavesOutOfPlayWhatLiesOutsideTheBoard) {
  engine::World world({.templates = AddRooms});
  LevelData data;
  data.Map = Grid<int>(9, 9, 1);
  data.DropLocations = {{8, 8}, {9, 8}};
  data.SuperCell = {{.column = 0, .row = 9}};
  LevelFactory::Add({.first = 9901, .last = 9901, .GetLevel = [&](int) { return data; }});
  EXPECT_EQ(LevelFactory::GetLevel(9901)->DropLocations.size(), 2u);
  EXPECT_THAT(LevelFactory::GetLevelToPlay(9901)->DropLocations, ElementsAre(DropLocation{8, 8}));
  EXPECT_TRUE(LevelFactory::GetLevelToPlay(9901)->SuperCell.empty());
}

TEST(LevelFactory, ALevelWithoutCellsLeadsBackToTheMap) {
  for (const int number : {10000, 0, -98}) {
    engine::World world({.templates = AddRooms});
    EXPECT_FALSE(LevelFactory::HasLayout(number));
    LevelFactory::CurrentLevel = number;
    engine::scenes().Load("PlayNew");
    ASSERT_TRUE(world.RunUntil([] { return bool(GameManager::current); }));
    EXPECT_TRUE(world.RunUntil([] { return engine::scenes().Name().starts_with("LevelMap"); })) << number;
    EXPECT_THAT(support::TakeErrors(), ElementsAre(testing::EndsWith("has no cells")));
  }
}

TEST(LevelFactory, ARepeatedLevelIsRecordedAsItCameAndPlayedMended) {
  engine::World world({.templates = AddRooms});
  for (const int number : {3472, 3572, 3772, 3872, 3972}) {
    EXPECT_THAT(LevelFactory::GetLevel(number)->ObstacleName,
                ElementsAre("Icicle", "5", "ColorJar", "24", "Golf", "2"));
    EXPECT_EQ(LevelFactory::GetLevelToPlay(number)->ObstacleName.at(3), "16") << number;
    EXPECT_TRUE(LevelFactory::HasLayout(number));
  }
}

TEST(LevelFactory, AnswersEveryLevelOfTheRoad) {
  engine::World world({.templates = AddRooms});
  for (int number = 1; number <= LevelFactory::TotalLevels; ++number) {
    const auto level = LevelFactory::GetLevel(number);
    ASSERT_EQ(level->LevelNumber, number);
    ASSERT_GT(level->MaxMoves, 0) << number;
  }
  EXPECT_EQ(LevelFactory100::GetLevel(101).GrassBallTotalNum, 999);
  EXPECT_EQ(LevelFactory200::GetLevel(101).GrassBallTotalNum, 0);
  EXPECT_EQ(LevelFactory1400::GetLevel(1401).MaxMoves, 0);  // not of its hundred
}

TEST(LevelFactory, NoBoardIsMovedOutOfThePicture) {
  engine::World world({.templates = AddWholeGame});
  for (int number = 1; number <= LevelFactory::TotalLevels; ++number) {
    const auto level = LevelFactory::GetLevelToPlay(number);
    if (level->FixColums >= 0) continue;
    for (int row = 0; row < level->Rows; ++row)
      ASSERT_THAT(level->Map.Get(level->Columns - 1, row), testing::AnyOf(0, -2)) << number;
  }
}

TEST(LevelFactory, NoBoardComesAgainAndAgain) {
  engine::World world({.templates = AddRooms});
  const auto board = [](int number) {
    const auto level = LevelFactory::GetLevelToPlay(number);
    return std::tuple(level->Map, level->MapTop, level->MapDown, level->MapPath);
  };
  for (int number = 11; number <= LevelFactory::TotalLevels; ++number) {
    int repeats = 0;
    for (int before = 1; before <= 10; ++before) repeats += board(number - before) == board(number);
    ASSERT_LE(repeats, 2) << number;
  }
}

TEST(LevelFactory, GivesTheVariantOnlyInTheTrial) {
  engine::World world({.templates = AddWholeGame});
  struct Case {
    int trial, level, moves;
    bool variant;
  };
  for (const Case& one :
       {Case{1, 1, 20, true}, {0, 1, 22, false}, {2, 1, 22, false}, {1, 5, 30, false}, {1, 101, 33, false}}) {
    Configure::instance()->s5_ab_level = one.trial;
    const auto level = LevelFactory::GetLevelToPlay(one.level);
    EXPECT_EQ(std::pair(level->MaxMoves, level->IsAB), std::pair(one.moves, one.variant))
        << one.trial << " " << one.level;
  }
}
