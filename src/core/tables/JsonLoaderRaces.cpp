// The tables of the fishing contest, the pirate king and the snail. Each row leans on those before it, so one
// that is wrong closes its event.
#include <fmt/format.h>

#include <algorithm>
#include <array>

#include "core/tables/ActivityRow.h"
#include "core/tables/JsonLoader.h"
#include "core/tables/TableFile.h"
#include "engine/base/Text.h"
#include "state/save/RewardString.h"

namespace {

using enum TableFile::Column::Kind;

// False: a row is wrong, or there is none.
bool ReadWhole(const TableFile& file, std::string_view list, std::initializer_list<TableFile::Column> columns,
               const std::function<void(Row)>& take) {
  bool any = false, sound = true;
  const auto next = [&](Row row) {
    any = true;
    if (sound) take(std::move(row));
  };
  file.Read(list, columns, next, [&](const engine::Json&) { sound = false; });
  return any && sound;
}

void Need(bool holds, const Value& cell, std::string_view what) {
  if (!holds) throw std::runtime_error(fmt::format("\"{}\" is not {}", cell.Text(), what));
}

void NeedReward(const Value& cell) { Need(RewardString::IsSound(cell.Text()), cell, "a reward"); }

void NeedNextId(const Value& cell, std::size_t before) {
  Need(cell.Int() == static_cast<int>(before) + 1, cell, "the next id");
}

void NeedThree(const Value& cell, int least, std::string_view what) {
  const std::vector<std::string> parts = engine::Split(cell.Text(), ':');
  const auto fits = [least](const std::string& part) { return engine::ToInt(part, -1) >= least; };
  Need(parts.size() == 3 && std::ranges::all_of(parts, fits), cell, what);
}

void Close(std::vector<Row>& events, std::string_view kind) {
  std::erase_if(events, [kind](const Row& row) { return ActivityRow(row).Is(kind); });
}

}  // namespace

// A list for each round: its offer, then its stages.
void JsonLoader::LoadGeocaching(const TableFile& file) {
  const std::array rounds = {&GeocachingList, &GeocachingList_Second, &GeocachingList_Third,
                             &GeocachingList_Fourth, &GeocachingList_Fifth};
  const auto take = [&rounds](Row row) {
    const int number = row[2].Int();
    Need(number >= 1 && number <= std::ssize(rounds), row[2], "a round");
    std::vector<Row>& round = *rounds[static_cast<std::size_t>(number - 1)];
    round.empty() ? Need(!row[5].Text().empty(), row[5], "a product") : NeedReward(row[1]);
    round.push_back(std::move(row));
  };
  if (ReadWhole(file, "Geocaching",
                {{"id", Number},
                 {"award", Text},
                 {"IDGeo", Number},
                 {"oldcost", Text},
                 {"type", Text},
                 {"buyid", Text}},
                take))
    return;
  for (std::vector<Row>* round : rounds) round->clear();  // no offer is paid with half of its stages
  Close(ActivityList, "geocaching");
}

void JsonLoader::LoadPiratekingLevel() {
  const TableFile file("piratekingdb");
  const auto takeRung = [this](Row row) {
    NeedNextId(row[0], PiratekingLevelDict.size());
    NeedThree(row[2], 1, "three levels");
    NeedThree(row[3], 0, "three numbers of pirates");
    AddOnce(PiratekingLevelDict, std::move(row));
  };
  int need = 0;
  const auto takeRank = [this, &need](Row row) {
    NeedNextId(row[0], PiratekingAwardDict.size());
    Need(row[1].Int() > need, row[1], "more than the rank before needs");
    need = row[1].Int();
    NeedReward(row[2]);
    AddOnce(PiratekingAwardDict, std::move(row));
  };
  if (!ReadWhole(file, "Level", {{"Id", Number}, {"Number", Text}, {"LevelList", Text}, {"Award", Text}},
                 takeRung) ||
      !ReadWhole(file, "Award", {{"Id", Number}, {"Number", Text}, {"Award", Text}}, takeRank))
    Close(ActivityList, "pirateking");
  LoadDragonLevel(file);
}

// Each floor of the snail race goes on where the one below it ends.
void JsonLoader::LoadDragonLevel(const TableFile& file) {
  const auto take = [this](const Row& row) {
    NeedNextId(row[0], DragonLevelDict.size());
    NeedReward(row[2]);
    const int below = DragonLevelDict.empty() ? 0 : DragonLevelDict.rbegin()->second.maxCount;
    DragonLevelDict.emplace(row[0].Int(), SnailRacingFloorInfo(row, below));
  };
  if (!ReadWhole(file, "LevelDragon", {{"Id", Number}, {"LevelList", Text}, {"Award", Text}}, take))
    Close(ActivityList, "dragon");
}
