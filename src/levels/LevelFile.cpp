#include "levels/LevelFile.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <functional>
#include <sstream>
#include <stdexcept>
#include <utility>
#include <variant>
#include <vector>

#include "board/Level.h"
#include "board/LevelData.h"
#include "engine/World.h"
#include "engine/base/Text.h"
#include "engine/files/Assets.h"

using engine::Json;
using engine::JsonMember;

namespace {

template <class... Values>
[[noreturn]] void Refuse(fmt::format_string<Values...> text, Values&&... values) {
  throw std::runtime_error(fmt::format(text, std::forward<Values>(values)...));
}

// --- Values, taken as they are written and in no other way ---

int Whole(const std::string& text) {
  const int number = engine::ToInt(text);
  if (std::to_string(number) != text) Refuse("{} is no whole number", text);
  return number;
}
int Whole(const Json& value) { return Whole(value.Write()); }

std::string Text(const Json& value) {
  if (!value.IsText()) Refuse("{} is no text", value.Write());
  return value.Text();
}

template <class Read>
auto ListOf(const Json& value, Read read) {
  if (!value.IsArray()) Refuse("{} is no list", value.Write());
  std::vector<std::invoke_result_t<Read, const Json&>> list;
  for (const Json& item : value.Items()) list.push_back(read(item));
  return list;
}

// Reads the fields of one level into its record, which has its size already.
class LevelReader {
 public:
  LevelReader(LevelData& level, const std::map<std::string, LevelFile::Codes, std::less<>>& codes)
      : _level(level), _codes(codes) {}

  void Read(const JsonMember& member);

 private:
  void Take(int& field, const JsonMember& member) { field = Whole(member.value); }
  void Take(float& field, const JsonMember& member) {
    if (!member.value.IsNumber()) Refuse("{} is no number", member.value.Write());
    field = member.value.Float();
  }
  void Take(bool& field, const JsonMember& member) {
    if (!member.value.IsBool()) Refuse("{} is neither true nor false", member.value.Write());
    field = member.value.Bool();
  }
  void Take(std::vector<std::string>& field, const JsonMember& member) { field = ListOf(member.value, Text); }
  void Take(std::vector<DropLocation>& field, const JsonMember& member) {
    field = ListOf(member.value, [this](const Json& item) { return Drop(item); });
  }
  void Take(std::vector<DropperLocation>& field, const JsonMember& member) {
    field = ListOf(member.value, [this](const Json& item) { return Dropper(item); });
  }
  void Take(Grid<int>& layer, const JsonMember& member);

  // [column, row] or [column, row, "what is placed there"]
  DropLocation Drop(const Json& item) const {
    if (item.Size() < 2 || item.Size() > 3) Refuse("{} is no cell", item.Write());
    DropLocation drop{.column = Whole(item[0]), .row = Whole(item[1])};
    if (item.Size() == 3) drop.dropName = Text(item[2]);
    CheckCell(drop.column, drop.row);
    return drop;
  }
  DropperLocation Dropper(const Json& item) const {
    const auto code = [this](const Json& value) { return CheckCode(Whole(value), "Map"); };
    const auto number = [](const Json& value) { return Whole(value); };
    DropperLocation dropper{.column = Whole(item["column"]),
                            .row = Whole(item["row"]),
                            .isShow = Whole(item["isShow"]),
                            .dropList = ListOf(item["dropList"], code),
                            .dropMax = ListOf(item["dropMax"], number)};
    CheckCell(dropper.column, dropper.row);
    if (dropper.dropMax.size() % 2 != 0) Refuse("dropMax {} are no pairs", item["dropMax"].Write());
    return dropper;
  }

  void CheckCell(int column, int row) const {
    if (!_level.Map.Has(column, row)) Refuse("({},{}) is not on the board", column, row);
  }
  int CheckCode(int code, std::string_view layer) const {
    const auto known = _codes.find(layer);
    if (code != 0 && (known == _codes.end() || !known->second.contains(code)))
      Refuse("unknown code {}", code);
    return code;
  }

  LevelData& _level;
  const std::map<std::string, LevelFile::Codes, std::less<>>& _codes;
};

void LevelReader::Take(Grid<int>& layer, const JsonMember& member) {
  const std::vector<std::string> rows = ListOf(member.value, Text);
  if (static_cast<int>(rows.size()) != _level.Rows) Refuse("{} rows, not {}", rows.size(), _level.Rows);
  for (int line = 0; line < _level.Rows; ++line) {
    std::istringstream words(rows[line]);
    int column = 0;
    for (std::string word; words >> word; ++column)
      layer.Set(column, _level.Rows - 1 - line, CheckCode(Whole(word), member.key));
    if (column != _level.Columns) Refuse("row {} has {} cells, not {}", line + 1, column, _level.Columns);
  }
}

void LevelReader::Read(const JsonMember& member) {
  using Level = LevelData;
  using Place = std::variant<int Level::*, float Level::*, bool Level::*, Grid<int> Level::*,
                             std::vector<std::string> Level::*, std::vector<DropLocation> Level::*,
                             std::vector<DropperLocation> Level::*>;
  static const std::map<std::string_view, Place> fields = {
      {"Map", &Level::Map},
      {"MapTop", &Level::MapTop},
      {"MapDown", &Level::MapDown},
      {"ShowHint", &Level::ShowHint},
      {"DifficultyLevelGrade", &Level::DifficultyLevelGrade},
      {"PreSpawnLevel", &Level::PreSpawnLevel},
      {"HideSend", &Level::HideSend},
      {"RealColumns", &Level::RealColumns},
      {"FixColumns", &Level::FixColumns},
      {"MaxMoves", &Level::MaxMoves},
      {"Score2Star", &Level::Score2Star},
      {"Score3Star", &Level::Score3Star},
      {"ObstacleName", &Level::ObstacleName},
      {"JewelTypes", &Level::JewelTypes},
      {"DropLocations", &Level::DropLocations},
      {"DropperLocations", &Level::DropperLocations},
      {"BananaCount", &Level::BananaCount},
      {"BananaHaveMax", &Level::BananaHaveMax},
      {"BananaDrop", &Level::BananaDrop},
      {"FruitDrop", &Level::FruitDrop},
      {"AllDrop", &Level::AllDrop},
      {"TrophyNum", &Level::TrophyNum},
  };
  const auto field = fields.find(member.key);
  if (field == fields.end()) Refuse("there is no such field");
  std::visit([&](auto place) { Take(_level.*place, member); }, field->second);
}

// --- The whole record ---

LevelData Plain(int levelNumber, int size) {
  LevelData level;
  level.LevelNumber = levelNumber;
  level.Columns = level.Rows = size;
  level.Map = level.MapTop = level.MapDown = level.MapPath = Grid<int>(size, size);
  level.MaxMoves = level.Score2Star = level.Score3Star = 0;
  level.JewelTypes = 6;
  level.RealColumns = 0;
  level.FixColumns = 0;
  return level;
}

// The board stands in the middle although it has a column more: that stays empty.
void Open(LevelData& level) {
  const int columns = level.Columns + static_cast<int>(std::lround(2 * level.FixColumns));
  for (int column = 0; column < columns; ++column) {
    for (int row = 0; row < level.Rows; ++row) level.Map.Set(column, row, 1);
  }
}

// A box of gems lies on two by two cells: its code stands at the lower left, 53 on the three others.
void CheckLargeItems(Grid<int> map) {
  constexpr int rest = 53;
  for (int column = 0; column < map.Columns(); ++column) {
    for (int row = 0; row < map.Rows(); ++row) {
      const int code = map.Get(column, row);
      if (code == rest) Refuse("code {} at ({},{}) belongs to no large item", rest, column, row);
      if (code != 1052 && code != 1054 && code != 1056) continue;
      for (const auto& [right, up] : {std::pair(1, 0), {0, 1}, {1, 1}}) {
        if (map.Get(column + right, row + up) != rest)
          Refuse("code {} at ({},{}) has no room for its 2 x 2 cells", code, column, row);
        map.Set(column + right, row + up, 0);
      }
    }
  }
}

// The cells where pieces lie or will lie.
int CountOpenCells(const LevelData& level) {
  int count = 0;
  for (int column = 0; column < level.Columns; ++column) {
    for (int row = 0; row < level.Rows; ++row) {
      const int code = level.Map.Get(column, row);
      count += (code >= 1 && code <= 9) || code == -1 || (code >= -8 && code <= -3) ||
               (code >= -19 && code <= -13);
    }
  }
  return count;
}

}  // namespace

LevelFile::LevelFile(std::string name, std::string_view text) : _name(std::move(name)) {
  const engine::JsonResult file = Json::TryParse(text);
  if (!file) Refuse("{}: {}", _name, file.error);
  for (const JsonMember& layer : file.value["Codes"].Members()) {
    for (const JsonMember& code : layer.value.Members())
      codes[layer.key][Json::Parse(code.key).Int()] = {.firstLevel = code.value[0].Int(),
                                                       .levels = code.value[1].Int()};
  }
  for (const Json& level : file.value["Levels"].Items()) {
    const int number = level["LevelNumber"].Int();
    if (!_levels.emplace(number, level).second) Refuse("{}: there are two levels {}", _name, number);
  }
  if (_levels.empty()) Refuse("{}: there are no levels", _name);
}

LevelFile LevelFile::Load(const std::string& name) {
  return {name, engine::assets().Text(name).value_or("")};
}

LevelData LevelFile::GetLevel(int levelNumber) const {
  const auto found = _levels.find(levelNumber);
  if (found == _levels.end()) return Plain(levelNumber, 9);
  const Json& drawn = found->second;

  std::string_view field = "Columns";
  try {
    const int size = Whole(drawn["Columns"]);
    if (size < 1 || size > Level::kMostColumns) Refuse("{} are too many or too few", size);
    LevelData level = Plain(levelNumber, size);
    LevelReader reader(level, codes);
    for (const JsonMember& member : drawn.Members()) {
      field = member.key;
      if (field != "LevelNumber" && field != "Columns") reader.Read(member);
    }
    field = "Map";
    if (drawn.Has(field)) {
      CheckLargeItems(level.Map);
    } else {
      Open(level);
    }
    level.SpreadCountLossCondition = CountOpenCells(level);
    return level;
  } catch (const std::runtime_error& error) {
    Refuse("{}, level {}, {}: {}", _name, levelNumber, field, error.what());
  }
}

bool LevelFile::HasLayout(int levelNumber) const {
  const auto level = _levels.find(levelNumber);
  return level != _levels.end() && level->second.Has("Map");
}

std::vector<int> LevelFile::Numbers() const {
  std::vector<int> numbers;
  for (const auto& [number, level] : _levels) numbers.push_back(number);
  return numbers;
}
