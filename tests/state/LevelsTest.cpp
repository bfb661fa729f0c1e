#include <gmock/gmock.h>

#include <algorithm>

#include "engine/World.h"
#include "engine/files/Store.h"
#include "map/hard/HardLevel.h"
#include "state/Templates.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"
#include "state/save/ScoreManager.h"
#include "support/Log.h"

namespace {

using testing::ElementsAre;
using testing::Pair;

class Levels : public testing::Test {
 protected:
  engine::World world{{.templates = AddStateTemplates}};

  static GameData& Start(int openedLevel, std::string_view hardLevels = "") {
    engine::store().SetInt("file_version", 4);
    engine::store().SetInt("opened_level", openedLevel);
    engine::store().SetText("hardlevel_data", hardLevels);
    return *GameData::instance();
  }
};

}  // namespace

TEST_F(Levels, KeepTheBestResult) {
  GameData& player = Start(5);
  ScoreManager& results = *ScoreManager::instance();
  const struct {
    int level, score, stars;
    bool firstPass;
    std::array<int, 3> told;  // a new best, stars before, stars now
    int bestScore, bestStars;
  } cases[] = {
      {4, 900, 3, true, {1, 0, 3}, 900, 3},    {4, 1500, 1, true, {1, 3, 1}, 1500, 3},
      {4, 1000, 2, false, {0, 3, 2}, 1500, 3}, {9, 700, 3, false, {1, 1, 3}, 700, 3},
      {10, 700, 3, true, {0, 0, 0}, 700, 3},   {11, 700, 2, false, {0, 0, 0}, 700, 2},
      {12, 500, 1, true, {0, 0, 0}, 8000, 2},  // it was played before, but is missing in the list
  };
  results.SetLevelScore(12, 8000);
  results.SetLevelStars(12, 2);
  for (const auto& it : cases) {
    EXPECT_EQ(player.SaveLevelStatistics(it.level, it.score, it.stars, it.firstPass), it.told) << it.level;
    EXPECT_EQ(player.GetLevelScore(it.level), it.bestScore);
    EXPECT_EQ(player.levelStatistics.at(it.level).level_score, it.bestScore);
    EXPECT_EQ(engine::store().GetInt("level" + std::to_string(it.level) + "-stars"), it.bestStars);
  }
  results.SetLevelScore(8000, 5);
  EXPECT_FALSE(engine::store().Has("level8000-score"));
  EXPECT_EQ(results.GetLevelStars(9000), 0);
}

TEST_F(Levels, CountAllStars) {
  GameData& player = Start(3, "1#3:2:0#0");
  player.SaveLevelStatistics(1, 900, 2, true);
  for (int again = 0; again < 2; ++again) {
    player.StarAllNumber = 0;
    player.UpdateStarAllNumber();
    EXPECT_EQ(player.StarAllNumber, 2 + 1 + 5);  // a passed level has a star at least
    EXPECT_EQ(player.StarHardlevelNumber, 5);
  }
  EXPECT_EQ(player.GetLevelScore(2), 10000);

  player.SaveStartAwardId(1);
  EXPECT_EQ((*player.GetStarAwardUp())[1].Int(), 10);
  EXPECT_EQ((*player.GetStarAward())[1].Int(), 25);
  EXPECT_EQ(player.GetStarAwardNum(45, 10), 3);
  player.SaveStartAwardId(9999);
  EXPECT_EQ(player.GetStarAward(), nullptr);
}

TEST_F(Levels, HardOnesComeInChapters) {
  GameData& player = Start(55, "1#3:3:3#0&2#1:0:0#0");
  EXPECT_EQ(engine::store().GetText("hardlevel_data"), "1#3:3:3#1&2#1:0:0#0");  // all stars: taken
  EXPECT_EQ(player.GetHardLevelPro(), "1/204");
  EXPECT_FALSE(player.HardLevelPassed);
  player.UpdateHardLevelData(2, 1, 2);
  EXPECT_EQ(engine::store().GetText("hardlevel_data"), "1#3:3:3#1&2#1:2:0#0");
  player.openedLevel = 29;
  EXPECT_EQ(player.GetHardLevelPro(), "0/0");
  EXPECT_TRUE(player.HardLevelPassed);
}

TEST_F(Levels, ProgressComesFromElsewhere) {
  Start(5);
  ScoreManager& results = *ScoreManager::instance();
  results.RestoreProgress("5,2,900-5,3,800-5,3,700-4101,3,900-6,4,900-7,1,0-8,1-x,1,1");
  EXPECT_EQ(results.GetBestScore(5), 800);
  EXPECT_EQ(results.GetLevelStars(5), 3);
  EXPECT_EQ(results.GetLevelStars(6) + results.GetLevelStars(7) + results.GetLevelStars(4101), 0);
}

TEST_F(Levels, PicksAreDifferent) {
  const NamedRows rows = {{"1", {1}}, {"2", {2}}, {"3", {3}}, {"4", {4}}};
  NamedRows all = GameData::RandomValues(rows, 9);
  std::ranges::sort(all, {}, [](const auto& row) { return row.first; });
  EXPECT_EQ(all, rows);
  EXPECT_THAT(GameData::RandomValues(rows, 2, {"1", "2", "4"}), ElementsAre(Pair("3", Row{3})));
  EXPECT_EQ(GameData::GetRandomValue(rows, {"1", "2", "3"}).first, "4");
  EXPECT_ANY_THROW(GameData::GetRandomValue(rows, {"1", "2", "3", "4"}));
}
