#include <fmt/format.h>

#include <algorithm>
#include <set>

#include "core/tables/ActivityRow.h"
#include "core/tables/JsonLoader.h"
#include "core/tables/TableFile.h"
#include "core/tables/Tier.h"
#include "engine/base/DateTime.h"
#include "engine/base/Log.h"
#include "state/config/CollectActivityData.h"
#include "state/save/RewardString.h"

namespace {
using enum TableFile::Column::Kind;

void CheckRewards(std::initializer_list<Value> rewards) {
  for (const Value& reward : rewards) {
    if (!reward.Text().empty() && !RewardString::IsSound(reward.Text()))
      throw std::runtime_error(fmt::format("\"{}\" is no reward", reward.Text()));
  }
}

// An event with a tier that is wrong or missing is taken out of the table.
void LoadTiers(const TableFile& file, JsonLoader& tables) {
  std::set<std::string> spoiled;
  file.Read(
      "ActivityInfo",
      {{"id", Text},
       {"idtype", Number},
       {"gettime", Number},
       {"type1", Number},
       {"condition1", Number},
       {"type2", Number},
       {"condition2", Number},
       {"award", Text},
       {"award2", Text}},
      [&](Row row) {
        CheckRewards({row[7], row[8]});
        const int number = row[1].Int();
        std::map<int, Row>& tiers = tables.ActivityInfoList[row[0].Text()];
        AddOnce(tiers, number, std::move(row));
      },
      [&](const engine::Json& row) { spoiled.insert(row["id"].Text()); });
  std::erase_if(tables.ActivityList, [&](const Row& cells) {
    const ActivityRow row(cells);
    if (spoiled.contains(row.kind)) return true;
    const bool needsTiers = row.award.empty() && (row.IsLadder() || row.Is("season"));
    const auto tiers = tables.ActivityInfoList.find(row.kind);
    if (tiers == tables.ActivityInfoList.end() ? !needsTiers : Tier::AreSound(tiers->second)) return false;
    engine::Log::Error("activitydb, \"{}\": a tier is missing, or needs no more than the one before",
                       row.kind);
    return true;
  });
}

// The festival needs its row and all of its goods.
void LoadFestival(const TableFile& file, JsonLoader& tables) {
  bool spoiled = false;
  const auto spoil = [&spoiled](const engine::Json&) { spoiled = true; };
  file.Read(
      "Collect",
      {{"id", Number},
       {"initnum", Number},
       {"droplimit", Number},
       {"droptime", Number},
       {"dropfull", Number},
       {"dropdouble", Number},
       {"dropmax", Number},
       {"starttime", Text},
       {"endtime", Text},
       {"adsmax", Number},
       {"adsaward", Text},
       {"openlevel", Number}},
      [&](Row row) {
        const CollectActivityData period(row);
        const auto begins = engine::DateTime::Parse(period.StartTime);
        const auto ends = engine::DateTime::Parse(period.EndTime);
        if (!begins || !ends || *ends <= *begins)
          throw std::runtime_error("its start or its end is no moment, or it ends before it begins");
        if (period.Id < 1 || period.Interval < 1)
          throw std::runtime_error("\"id\" and \"droptime\" begin at 1");
        CheckRewards({period.AdsAward});
        tables.CollectActCommon = std::move(row);
      },
      spoil);
  file.Read(
      "CollectShop", {{"id", Number}, {"integral", Number}, {"award", Text}, {"gift", Text}},
      [&](Row row) {
        std::vector<Row>& goods = tables.CollectShopList;
        if (spoiled) return;
        if (row[0].Int() != std::ssize(goods) + 1 || goods.size() == CollectActivityData::kMostGoods)
          throw std::runtime_error(
              fmt::format("goods are numbered from 1 to {} at most", CollectActivityData::kMostGoods));
        if (row[1].Int() < 0) throw std::runtime_error("its price is below 0");
        CheckRewards({row[2], row[3]});
        goods.push_back(std::move(row));
      },
      spoil);
  if (spoiled) tables.CollectActCommon.clear();
}

}  // namespace

void JsonLoader::LoadActivity() {
  const TableFile file("activitydb");
  const auto take = [this](Row row) {
    ActivityRow::Check(row);
    ActivityList.push_back(std::move(row));
  };
  file.Read("Activity",
            {{"id", Number},
             {"timetype", Text},
             {"name", Text},
             {"describe", Text},
             {"timestart", Text},
             {"timeend", Text},
             {"award", Text},
             {"idname", Text},
             {"timepass", Text},
             {"leveltype", Text},
             {"levelend", Text},
             {"other1", Text},
             {"other2", Text}},
            take);
  LoadTiers(file, *this);
  LoadFestival(file, *this);
  EndlessShopList = file.Rows(
      "Endless", {{"id", Number}, {"type", Text}, {"award", Text}, {"buyid", Text}, {"buyname", Text}});
  LoadGeocaching(file);
}

void JsonLoader::LoadCollect() { CollectDict = TableFile("collectdb").Named(6); }
