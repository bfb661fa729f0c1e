#include <gmock/gmock.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <span>
#include <sstream>

#include "core/tables/JsonLoader.h"
#include "engine/World.h"
#include "engine/base/Text.h"
#include "engine/files/PrivateFolder.h"
#include "state/events/TaskKinds.h"
#include "state/save/SilverCoinData.h"
#include "support/Assets.h"
#include "support/Log.h"

namespace {

using testing::ElementsAre;
using testing::HasSubstr;

// Every entry is an item and a count: "9#100:0#1".
void ExpectReward(const Value& cell) {
  for (const std::string& entry : engine::Split(cell.Text(), ':')) {
    const auto parts = engine::Split(entry, '#');
    ASSERT_EQ(parts.size(), 2u) << cell.Text();
    EXPECT_TRUE(engine::ToInt(parts[0], -1) >= 0 && engine::ToInt(parts[1]) > 0) << cell.Text();
  }
}

// Each draw from 0 to 99 falls into exactly one row.
void ExpectAllDraws(std::span<const Row> rows, std::size_t from) {
  for (int draw = 0; draw < 100; ++draw) {
    const auto hits = std::ranges::count_if(
        rows, [&](const Row& row) { return row[from].Int() <= draw && draw < row[from + 1].Int(); });
    EXPECT_EQ(hits, 1) << "draw " << draw;
  }
}

void ExpectLevels(const Value& cell, std::size_t count) {
  const auto levels = engine::Split(cell.Text(), ':');
  if (count) EXPECT_EQ(levels.size(), count);
  for (const std::string& level : levels) {
    EXPECT_TRUE(engine::ToInt(level) >= 1 && engine::ToInt(level) <= 4100) << cell.Text();
  }
}

}  // namespace

TEST(Tables, KeepWhatTheGameReliesOn) {
  engine::World world;
  const JsonLoader& tables = *JsonLoader::instance();

  int stars = 0;
  for (int id = 1; const Row& row : tables.StarAwardList) {
    EXPECT_EQ(row[0].Int(), id++);
    EXPECT_GT(row[1].Int(), stars);
    stars = row[1].Int();
    ExpectReward(row[2]);
  }
  ASSERT_EQ(tables.BuyItemList.size(), 9u);
  for (int id = 0; const Row& row : tables.BuyItemList) {
    EXPECT_EQ(row[0].Int(), id++);
    for (const int tier : {5, 9}) {  // a bigger pack is cheaper a piece
      EXPECT_LT(row[tier + 1].Float() / row[tier].Float(), row[tier - 3].Float() / row[tier - 4].Float());
    }
  }
  ASSERT_EQ(tables.LuckySpinList.size(), 9u);
  ExpectAllDraws(std::span(tables.LuckySpinList).first(8), 2);
  ASSERT_EQ(tables.LuckySpin2List.size(), 8u);
  ExpectAllDraws(tables.LuckySpin2List, 2);
  ASSERT_EQ(tables.FreeGiftList.size(), 20u);
  ExpectAllDraws(tables.FreeGiftList, 1);

  for (int id = 1; const auto& [key, row] : tables.HardLevelDict) {
    EXPECT_EQ(key, id++);
    ExpectLevels(row[4], 3);
    ExpectReward(row[5]);
    EXPECT_GE(row[6].Int(), 1);
  }
  int cost = 79;
  for (const Row& row : tables.BuyMoveList) {
    EXPECT_GT(row[1].Int(), cost);
    cost = row[1].Int();
    EXPECT_THAT(row[2].Text(), HasSubstr("4#"));
  }
  ASSERT_EQ(tables.TasksDict.size(), kTaskKindNumber);
  for (int id = 1; const auto& [name, row] : tables.TasksDict) {
    EXPECT_EQ(name, std::to_string(id++));
    EXPECT_EQ(row.size(), 11u);
    for (const int reward : {2, 4, 6, 8, 10}) ExpectReward(row[reward]);
  }
  EXPECT_EQ(SilverCoinData::Instance()->SilverCoinList.size(), 7u);

  EXPECT_EQ(tables.CollectActCommon.size(), 12u);
  int gifts = 0;
  for (int id = 1; const Row& row : tables.CollectShopList) {
    EXPECT_EQ(row[0].Int(), id++);
    gifts += row[3].Text().empty() ? 0 : 1;
  }
  EXPECT_EQ(gifts, 3);
  EXPECT_EQ(tables.GeocachingList_Fifth.size(), tables.GeocachingList.size());
  for (int id = 1; const auto& [key, row] : tables.PiratekingLevelDict) {
    EXPECT_EQ(key, id++);
    ExpectLevels(row[2], 3);
  }
  EXPECT_TRUE(tables.PiratekingAwardDict.contains(1));
  int below = 0;
  for (const auto& [key, floor] : tables.DragonLevelDict) {
    EXPECT_EQ(floor.minCount, below);
    below = floor.maxCount;
  }
  EXPECT_EQ(tables.CollectDict.front().first, "1");
}

// One table is damaged. The game starts, one line names the place, and all other rows are read.
TEST(Tables, OneDamagedTableSparesTheOthers) {
  struct Case {
    std::string table, from, to;
    std::string line;
    std::size_t (*left)(const JsonLoader&);
    std::optional<std::size_t> lost;  // none: all rows
  };
  const auto starAwards = [](const JsonLoader& tables) { return tables.StarAwardList.size(); };
  const auto hardLevels = [](const JsonLoader& tables) { return tables.HardLevelDict.size(); };
  const auto tasks = [](const JsonLoader& tables) { return tables.TasksDict.size(); };
  const auto spins = [](const JsonLoader& tables) { return tables.LuckySpinList.size(); };
  const auto countBoth = [](auto left) {
    const JsonLoader& tables = *JsonLoader::instance();
    return std::pair(left(tables), tables.CollectDict.size());
  };
  const Case cases[] = {
      {"starawarddb", "\"StarNum\": 45", "\"StarNum\": \"abc\"", "starawarddb, \"StarAward\", row 3",
       starAwards, 1},
      {"starawarddb", "\"itemList\": \"9#50\"}", "\"other\": 1}", "row 1: there is no \"itemList\"",
       starAwards, 1},
      {"starawarddb", "\"StarAward\"", "\"Else\"", "there is no list \"StarAward\"", starAwards, {}},
      {"hardleveldb", "\"Id\": 4", "\"Id\": 2", "hardleveldb, \"Award\", row 4", hardLevels, 1},
      {"luckyspindb", "\"Award2\"", "\"Award3\"", "luckyspindb: there is no list \"Award2\"", spins, 0},
      {"taskdb", "", "", "taskdb: line", tasks, {}},  // cut in half
      {"taskdb", "\"9#10\", \"80\"", "\"80\"", "taskdb, \"1\"", tasks, 1},
  };
  for (const Case& it : cases) {
    SCOPED_TRACE(it.line);
    const auto [all, others] = [&] {
      engine::World sound;
      return countBoth(it.left);
    }();
    const engine::PrivateFolder assets;
    std::filesystem::copy(AssetsFolder() + "/DB", assets / "DB");
    std::stringstream text;
    text << std::ifstream(assets / ("DB/" + it.table + ".json")).rdbuf();
    std::string broken = text.str();
    if (it.from.empty()) {
      broken.resize(broken.size() / 2);
    } else {
      ASSERT_NE(broken.find(it.from), std::string::npos);
      broken.replace(broken.find(it.from), it.from.size(), it.to);
    }
    std::ofstream(assets / ("DB/" + it.table + ".json")) << broken;

    engine::World world({.assets = assets.Path().string()});
    EXPECT_EQ(countBoth(it.left), std::pair(all - it.lost.value_or(all), others));
    EXPECT_THAT(support::TakeErrors(), ElementsAre(HasSubstr(it.line)));
  }
}
