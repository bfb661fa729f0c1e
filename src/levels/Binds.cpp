#include "levels/Binds.h"

#include <fmt/ranges.h>

#include <algorithm>
#include <limits>

#include "levels/LevelFields.h"
#include "levels/LevelValues.h"

using engine::Json;
using engine::JsonMember;
using namespace level_values;

namespace {

// --- Reading ---

std::set<int> SetOf(const Json& value) {
  const std::vector<int> numbers = ListOf(value, Whole);
  return {numbers.begin(), numbers.end()};
}

void AllowKeys(const Json& object, std::initializer_list<std::string_view> keys) {
  for (const JsonMember& member : object.Members()) {
    if (std::ranges::find(keys, member.key) == keys.end()) Refuse("there is no key {}", member.key);
  }
}

Binds::OfLayer& LayerOf(Binds& binds, const std::string& name) {
  if (!FindLayer(name)) Refuse("there is no layer {}", name);
  return binds.layers[name];
}

// "0:10 1:62"
void ReadCensus(Binds::OfLayer& layer, const Json& value) {
  const std::string text = Text(value);
  for (const std::string_view pair : Words(text)) {
    const std::size_t colon = pair.find(':');
    if (colon == pair.npos) Refuse("{} is no code with its count", pair);
    layer.census[WholeOfText(pair.substr(0, colon))] = WholeOfText(pair.substr(colon + 1));
  }
}

Binds::Cell ReadCell(const Json& item) {
  if (item.Size() != 3) Refuse("{} is no cell with its code", item.Write());
  return {.column = Whole(item[0]), .row = Whole(item[1]), .code = Whole(item[2])};
}

void ReadCount(Binds& binds, const Json& item) {
  AllowKeys(item, {"Layer", "Codes", "Cells", "Least"});
  const bool exact = item.Has("Cells");
  const int least = Whole(item[exact ? "Cells" : "Least"]);
  LayerOf(binds, Text(item["Layer"]))
      .counts.push_back({.codes = item.Has("Codes") ? SetOf(item["Codes"]) : std::set<int>(),
                         .least = least,
                         .most = exact ? least : std::numeric_limits<int>::max()});
}

void ReadOfLayer(Binds::OfLayer& layer, std::string_view key, const Json& value) {
  if (key == "Census") return ReadCensus(layer, value);
  if (key == "Cells") layer.cells = ListOf(value, ReadCell);
  if (key == "Codes" || key == "Only") layer.only = SetOf(value);
  if (key == "Codes" || key == "Has") layer.has.merge(SetOf(value));
  if (key == "Lacks") layer.lacks = SetOf(value);
}

void ReadBind(Binds& binds, std::string_view key, const Json& value) {
  if (key == "Layers") {
    for (auto& [name, layer] : binds.layers) layer.used = false;
    for (const std::string& name : ListOf(value, Text)) LayerOf(binds, name).used = true;
  } else if (key == "Given") {
    for (const std::string& name : ListOf(value, Text)) LayerOf(binds, name).given = true;
  } else if (key == "Counts") {
    for (const Json& item : value.Items()) ReadCount(binds, item);
  } else if (key == "EmptyColumns") {
    binds.emptyColumns = ListOf(value, Whole);
  } else if (key == "EmptyRows") {
    binds.emptyRows = ListOf(value, Whole);
  } else if (key == "SpreadCountLossCondition") {
    binds.openCells = Whole(value);
  } else if (key == "Open") {
    binds.open = ListOf(value, Text);
  } else {
    if (!value.IsObject()) Refuse("{} names no layer", value.Write());
    for (const JsonMember& layer : value.Members()) ReadOfLayer(LayerOf(binds, layer.key), key, layer.value);
  }
}

std::map<int, Vocabulary::Use> ReadUses(const Json& value) {
  std::map<int, Vocabulary::Use> uses;
  if (!value.IsObject()) {
    for (const int code : ListOf(value, Whole)) uses[code] = {};
  }
  for (const auto& [code, use] : value.Members()) {
    AllowKeys(use, {"First", "In", "Within", "Levels"});
    uses[WholeOfText(code)] = {.first = use["First"].Int(),
                               .in = use.Has("In") ? SetOf(use["In"]) : std::set<int>(),
                               .within = use.Has("Within") ? SetOf(use["Within"]) : std::set<int>(),
                               .levels = use["Levels"].Int()};
  }
  return uses;
}

// --- Judging ---

using Census = std::map<int, int>;

Census CensusOf(const Grid<int>& cells) {
  Census census;
  for (int column = 0; column < cells.Columns(); ++column) {
    for (int row = 0; row < cells.Rows(); ++row) ++census[cells.Get(column, row)];
  }
  return census;
}

int CellsWith(const Census& census, const std::set<int>& codes) {
  int cells = 0;
  for (const auto& [code, count] : census)
    cells += (codes.empty() ? code != 0 : codes.contains(code)) ? count : 0;
  return cells;
}

struct Complaints {
  std::vector<std::string> all;
  std::string_view about;

  template <class... Values>
  void Add(fmt::format_string<Values...> text, Values&&... values) {
    all.push_back(fmt::format("{}: {}", about, fmt::format(text, std::forward<Values>(values)...)));
  }
};

void JudgeCodes(const Binds::OfLayer& binds, const Census& census, Complaints& faults) {
  if (binds.used && *binds.used != (CellsWith(census, {}) > 0))
    faults.Add("it shall {}be empty", *binds.used ? "not " : "");
  for (const auto& [code, count] : census) {
    const bool outside = (binds.only && !binds.only->contains(code)) ||
                         (!binds.census.empty() && !binds.census.contains(code));
    if ((code != 0 && outside) || binds.lacks.contains(code))
      faults.Add("code {} is not for this level", code);
  }
  for (const int code : binds.has) {
    if (!census.contains(code)) faults.Add("code {} is missing", code);
  }
}

void JudgeCounts(const Binds::OfLayer& binds, const Census& census, Complaints& faults) {
  for (const auto& [code, asked] : binds.census) {
    const int found = CellsWith(census, {code});
    if (found != asked) faults.Add("code {} stands on {} cells, not {}", code, found, asked);
  }
  for (const Binds::Count& count : binds.counts) {
    const int found = CellsWith(census, count.codes);
    if (found < count.least || found > count.most)
      faults.Add("codes [{}] stand on {} cells, not {}", fmt::join(count.codes, ", "), found, count.least);
  }
}

void JudgeCells(const std::vector<Binds::Cell>& asked, const Grid<int>& cells, Complaints& faults) {
  for (const auto& [column, row, code] : asked) {
    if (cells.Get(column, row) != code) faults.Add("({},{}) shall hold {}", column, row, code);
  }
}

std::vector<Binds::Cell> EmptyCells(const Binds& binds, int size) {
  std::vector<Binds::Cell> cells;
  for (int i = 0; i < size; ++i) {
    for (const int column : binds.emptyColumns) cells.push_back({.column = column, .row = i, .code = 0});
    for (const int row : binds.emptyRows) cells.push_back({.column = i, .row = row, .code = 0});
  }
  return cells;
}

void JudgeUse(int code, const Vocabulary::Use& use, int levelNumber, bool has, Complaints& faults) {
  if (has ? levelNumber < use.first : levelNumber == use.first)
    faults.Add("code {} shall come first in level {}", code, use.first);
  if (!use.in.empty() && has != use.in.contains(levelNumber))
    faults.Add("code {} shall be in the levels {}", code, fmt::join(use.in, ", "));
  if (has && !use.within.empty() && !use.within.contains(levelNumber))
    faults.Add("code {} is only for the levels {}", code, fmt::join(use.within, ", "));
}

}  // namespace

Binds::Binds(const Json& written) {
  AllowKeys(written, {"Layers", "Given", "Census", "Codes", "Only", "Has", "Lacks", "Counts", "Cells",
                      "EmptyColumns", "EmptyRows", "SpreadCountLossCondition", "Open"});
  for (const MapLayer& layer : kLayers) layers.emplace(layer.name, OfLayer());
  for (const JsonMember& member : written.Members())
    At(member.key, [&] { ReadBind(*this, member.key, member.value); });
  for (const std::string& field : open) {
    if (field != "Counts" && !IsField(field)) Refuse("Open: there is no field {}", field);
  }
}

std::vector<std::string> Binds::Faults(const LevelData& level) const {
  Complaints faults{.about = "Map"};
  if (const int found = CountOpenCells(level.Map); openCells && found != *openCells)
    faults.Add("{} cells are open, not {}", found, *openCells);
  for (const MapLayer& layer : kLayers) {
    const OfLayer& binds = layers.find(layer.name)->second;
    const Grid<int>& cells = level.*layer.cells;
    const Census census = CensusOf(cells);
    faults.about = layer.name;
    JudgeCodes(binds, census, faults);
    JudgeCounts(binds, census, faults);
    JudgeCells(binds.cells, cells, faults);
    JudgeCells(EmptyCells(*this, level.Columns), cells, faults);
  }
  return faults.all;
}

bool Binds::AsksFor(std::string_view layer, int code) const {
  const OfLayer& binds = layers.find(layer)->second;
  return binds.has.contains(code) || binds.census.contains(code) ||
         std::ranges::count(binds.cells, code, &Cell::code) > 0;
}

Vocabulary::Vocabulary(const Json& written)
    : from(Whole(written["From"])), to(Whole(written["To"])), partial(written["Partial"].Bool()) {
  AllowKeys(written, {"From", "To", "Partial", "Note", "Map", "MapTop", "MapDown", "MapPath"});
  for (const MapLayer& layer : kLayers) {
    if (written.Has(layer.name))
      layers.emplace(layer.name, At(layer.name, [&] { return ReadUses(written[layer.name]); }));
  }
}

std::vector<std::string> Vocabulary::Faults(const LevelData& level) const {
  if (level.LevelNumber < from || level.LevelNumber > to) return {};
  Complaints faults;
  for (const auto& [name, uses] : layers) {
    const Census census = CensusOf(level.*FindLayer(name)->cells);
    faults.about = name;
    for (const auto& [code, count] : census) {
      if (code != 0 && !partial && !uses.contains(code))
        faults.Add("code {} is not for levels {} to {}", code, from, to);
    }
    for (const auto& [code, use] : uses)
      JudgeUse(code, use, level.LevelNumber, census.contains(code), faults);
  }
  return faults.all;
}
