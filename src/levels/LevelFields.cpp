#include "levels/LevelFields.h"

#include <algorithm>
#include <map>
#include <string>
#include <variant>
#include <vector>

#include "levels/LevelValues.h"

using engine::Json;
using namespace level_values;

namespace {

void Take(int& field, const Json& value) { field = Whole(value); }
void Take(float& field, const Json& value) { field = Number(value); }
void Take(bool& field, const Json& value) { field = Flag(value); }
void Take(std::string& field, const Json& value) { field = Text(value); }

// [column, row], then perhaps what is placed there, then perhaps its number
void Take(DropLocation& drop, const Json& item) {
  if (!item.IsArray() || item.Size() < 2 || item.Size() > 4) Refuse("{} is no cell", item.Write());
  drop = {.column = Whole(item[0]), .row = Whole(item[1])};
  if (item.Size() > 2) drop.dropName = Text(item[2]);
  if (item.Size() > 3) drop.num = Whole(item[3]);
}

void Take(DropperLocation& dropper, const Json& item) {
  if (item.Size() != 5) Refuse("{} is no dropper", item.Write());
  dropper = {.column = Whole(item["column"]),
             .row = Whole(item["row"]),
             .isShow = Whole(item["isShow"]),
             .dropList = ListOf(item["dropList"], Whole),
             .dropMax = ListOf(item["dropMax"], Whole)};
}

void Take(SC& cell, const Json& item) {
  if (item.Size() != 7) Refuse("{} is no super cell", item.Write());
  cell = {.column = Whole(item["column"]),
          .row = Whole(item["row"]),
          .templateName = Text(item["templateName"]),
          .direction = Whole(item["direction"]),
          .targetName = Text(item["targetName"]),
          .targetNum = Whole(item["targetNum"]),
          .show = Whole(item["show"])};
}

template <class T>
void Take(std::vector<T>& field, const Json& value) {
  field = ListOf(value, [](const Json& item) {
    T taken{};
    Take(taken, item);
    return taken;
  });
}

template <class... Types>
using MemberOf = std::variant<Types LevelData::*...>;
using Member = MemberOf<int, float, bool, std::string, std::vector<int>, std::vector<std::string>,
                        std::vector<DropLocation>, std::vector<DropperLocation>, std::vector<SC>>;

const std::map<std::string_view, Member>& Fields() {
  static const std::map<std::string_view, Member> fields = {
      {"Columns", &LevelData::Columns},
      {"MaxMoves", &LevelData::MaxMoves},
      {"JewelTypes", &LevelData::JewelTypes},
      {"Score2Star", &LevelData::Score2Star},
      {"Score3Star", &LevelData::Score3Star},
      {"ObstacleName", &LevelData::ObstacleName},
      {"ShowHint", &LevelData::ShowHint},
      {"DifficultyLevelGrade", &LevelData::DifficultyLevelGrade},
      {"IsAB", &LevelData::IsAB},
      {"RealColumns", &LevelData::RealColumns},
      {"FixColumns", &LevelData::FixColumns},
      {"PreSpawnLevel", &LevelData::PreSpawnLevel},
      {"HideSend", &LevelData::HideSend},
      {"Colors", &LevelData::Colors},
      {"TimeLimit", &LevelData::TimeLimit},
      {"TargetScore", &LevelData::TargetScore},
      {"ObstacleLevel", &LevelData::ObstacleLevel},
      {"BombDropInterval", &LevelData::BombDropInterval},
      {"BombPhase", &LevelData::BombPhase},
      {"PuzzleType", &LevelData::PuzzleType},
      {"PuzzleLock", &LevelData::PuzzleLock},
      {"PuzzleDegree", &LevelData::PuzzleDegree},
      {"PuzzleType2", &LevelData::PuzzleType2},
      {"PuzzleLock2", &LevelData::PuzzleLock2},
      {"PuzzleDegree2", &LevelData::PuzzleDegree2},
      {"PuzzleType3", &LevelData::PuzzleType3},
      {"PuzzleLock3", &LevelData::PuzzleLock3},
      {"PuzzleDegree3", &LevelData::PuzzleDegree3},
      {"PuzzleType4", &LevelData::PuzzleType4},
      {"PuzzleLock4", &LevelData::PuzzleLock4},
      {"PuzzleDegree4", &LevelData::PuzzleDegree4},
      {"PuzzleHide", &LevelData::PuzzleHide},
      {"BananaCount", &LevelData::BananaCount},
      {"BananaHaveMax", &LevelData::BananaHaveMax},
      {"BananaDrop", &LevelData::BananaDrop},
      {"TimeBonusInterval", &LevelData::TimeBonusInterval},
      {"TimeBonusType", &LevelData::TimeBonusType},
      {"TimeBonusMax", &LevelData::TimeBonusMax},
      {"SwitchLock", &LevelData::SwitchLock},
      {"IsBlocks", &LevelData::IsBlocks},
      {"LaserRatio", &LevelData::LaserRatio},
      {"LilipadDropInterval", &LevelData::LilipadDropInterval},
      {"LilipadDropLevel", &LevelData::LilipadDropLevel},
      {"LilipadDropMax", &LevelData::LilipadDropMax},
      {"GiftboxDropInterval", &LevelData::GiftboxDropInterval},
      {"GiftboxDropType", &LevelData::GiftboxDropType},
      {"GiftboxDropLevel", &LevelData::GiftboxDropLevel},
      {"ButterflyDropInterval", &LevelData::ButterflyDropInterval},
      {"ButterflyDropMax", &LevelData::ButterflyDropMax},
      {"DartsDropInterval", &LevelData::DartsDropInterval},
      {"DartsDropMax", &LevelData::DartsDropMax},
      {"DuckMaxNum", &LevelData::DuckMaxNum},
      {"DuckTotalNum", &LevelData::DuckTotalNum},
      {"DuckType", &LevelData::DuckType},
      {"TrophyNum", &LevelData::TrophyNum},
      {"ArrowHitMax", &LevelData::ArrowHitMax},
      {"FortHitMax", &LevelData::FortHitMax},
      {"Lottery", &LevelData::Lottery},
      {"PType1", &LevelData::PType1},
      {"PType2", &LevelData::PType2},
      {"PType3", &LevelData::PType3},
      {"CurtainX", &LevelData::CurtainX},
      {"CurtainY", &LevelData::CurtainY},
      {"GrassBallTotalNum", &LevelData::GrassBallTotalNum},
      {"DropLocations", &LevelData::DropLocations},
      {"FruitDrop", &LevelData::FruitDrop},
      {"LeavesSpreadDrop", &LevelData::LeavesSpreadDrop},
      {"HorizontalRopes", &LevelData::HorizontalRopes},
      {"VerticalRopes", &LevelData::VerticalRopes},
      {"Chrocodiles", &LevelData::Chrocodiles},
      {"AllDrop", &LevelData::AllDrop},
      {"SuperCell", &LevelData::SuperCell},
      {"DropperLocations", &LevelData::DropperLocations},
  };
  return fields;
}

// The first cell of each column that doesn't begin at the edge itself.
std::vector<DropLocation> EndsOf(const Grid<int>& map, int edge, int inwards) {
  constexpr int kNone = 0, kHole = -2;
  std::vector<DropLocation> ends;
  for (int column = 0; column < map.Columns(); ++column) {
    int row = edge;
    const auto isInside = [&] { return row >= 0 && row < map.Rows(); };
    while (isInside() && (map.Get(column, row) == kNone || map.Get(column, row) == kHole)) row += inwards;
    if (isInside() && row != edge) ends.push_back({.column = column, .row = row});
  }
  return ends;
}

}  // namespace

const MapLayer* FindLayer(std::string_view name) {
  const MapLayer* layer = std::ranges::find(kLayers, name, &MapLayer::name);
  return layer == std::end(kLayers) ? nullptr : layer;
}

bool IsField(std::string_view name) { return Fields().contains(name); }

void ReadField(LevelData& level, std::string_view name, const Json& value) {
  const auto field = Fields().find(name);
  if (field == Fields().end()) Refuse("there is no such field");
  std::visit([&](auto place) { Take(level.*place, value); }, field->second);
}

Grid<int> ReadLayer(const Json& rows, int size) {
  Grid<int> layer(size, size);
  const std::vector<std::string> lines = ListOf(rows, Text);
  if (lines.empty()) return layer;
  if (std::ssize(lines) != size) Refuse("{} rows, not {}", lines.size(), size);
  for (int line = 0; line < size; ++line) {
    const std::vector<std::string_view> codes = Words(lines[line]);
    if (std::ssize(codes) != size) Refuse("row {} has {} cells, not {}", line + 1, codes.size(), size);
    for (int column = 0; column < size; ++column)
      layer.Set(column, size - 1 - line, WholeOfText(codes[column]));
  }
  return layer;
}

void OpenEnds(LevelData& level, const Json& entry) {
  // In the top row pieces come in anyway, and in the bottom row fruit leaves.
  for (const DropLocation& top : EndsOf(level.Map, level.Rows - 1, -1)) {
    if (!std::ranges::count(level.DropLocations, top)) level.DropLocations.push_back(top);
  }
  if (!entry.Has("FruitDrop") && level.BananaCount > 0) level.FruitDrop = EndsOf(level.Map, 0, 1);
}

int CountOpenCells(const Grid<int>& map) {
  int count = 0;
  for (int column = 0; column < map.Columns(); ++column) {
    for (int row = 0; row < map.Rows(); ++row) {
      const int code = map.Get(column, row);
      count += (code >= 1 && code <= 9) || code == -1 || (code >= -8 && code <= -3) ||
               (code >= -19 && code <= -13);
    }
  }
  return count;
}
