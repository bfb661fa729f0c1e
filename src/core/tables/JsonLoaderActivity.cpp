#include "core/tables/JsonLoader.h"
#include "core/tables/TableFile.h"
#include "engine/base/Log.h"
#include "events/Tier.h"
#include "events/schedule/ActivityRow.h"

namespace {
constexpr auto Number = TableFile::Column::Number;
constexpr auto Text = TableFile::Column::Text;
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
  file.Read("ActivityInfo",
            {{"id", Text},
             {"idtype", Number},
             {"gettime", Number},
             {"type1", Number},
             {"condition1", Number},
             {"type2", Number},
             {"condition2", Number},
             {"award", Text},
             {"award2", Text}},
            [this](Row row) {
              Row& place = ActivityInfoList[row[0].Text()][row[1].Int()];
              place = std::move(row);
            });
  for (const auto& [kind, tiers] : ActivityInfoList) {
    if (Tier::AreSound(tiers)) continue;
    engine::Log::Error("activitydb, \"{}\": a tier is missing, or needs no more than the one before", kind);
    std::erase_if(ActivityList, [&list = kind](const Row& row) { return ActivityRow(row).kind == list; });
  }
  file.Read("Collect",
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
            [this](Row row) { CollectActCommon = std::move(row); });
  CollectShopList =
      file.Rows("CollectShop", {{"id", Number}, {"integral", Number}, {"award", Text}, {"gift", Text}});
  EndlessShopList = file.Rows(
      "Endless", {{"id", Number}, {"type", Text}, {"award", Text}, {"buyid", Text}, {"buyname", Text}});
  LoadGeocaching(file);
}

void JsonLoader::LoadCollect() { CollectDict = TableFile("collectdb").Named(6); }
