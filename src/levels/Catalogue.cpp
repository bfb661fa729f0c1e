#include "levels/Catalogue.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "board/Level.h"
#include "board/LevelData.h"
#include "engine/World.h"
#include "engine/files/Assets.h"
#include "engine/scene/WorldValue.h"
#include "levels/LevelFields.h"
#include "levels/LevelValues.h"

using engine::Json;
using engine::JsonMember;
using namespace level_values;

namespace {

constexpr int kFewestColors = 3, kMostColors = 6;
constexpr int kDeepest = 8;  // a level may repeat one that repeats another, but not in a circle
constexpr std::size_t kMostFiles = 8;

// What an entry says for the tools and for its readers, and not for the record.
bool IsRemark(std::string_view key) {
  constexpr std::string_view remarks[] = {"LevelNumber", "SameAs", "BoardOf", "Board",
                                          "Binds",       "Note",   "Why",     "Draw"};
  return std::ranges::find(remarks, key) != std::end(remarks);
}

std::string Place(std::string_view file, int levelNumber) {
  return fmt::format("levels/{}, level {}", file, levelNumber);
}

void TakeLayer(Json& entry, std::string_view layer, const Json& from) {
  if (from.Has(layer)) {
    entry.Set(layer, from[layer]);
  } else {
    entry.Remove(layer);
  }
}

void TakeBoard(Json& entry, const Json& from) {
  for (const MapLayer& layer : kLayers) TakeLayer(entry, layer.name, from);
  for (const char* key : {"Binds", "Board"}) entry.Set(key, from[key]);
}

LevelData Plain(int levelNumber) {
  LevelData level;
  level.LevelNumber = levelNumber;
  level.MaxMoves = level.Score2Star = level.Score3Star = 0;
  level.JewelTypes = 6;
  level.RealColumns = 0;
  level.FixColumns = 0;
  return level;
}

void ReadFields(LevelData& level, const Json& entry) {
  for (const JsonMember& member : entry.Members()) {
    if (IsRemark(member.key) || FindLayer(member.key)) continue;
    At(member.key, [&] { ReadField(level, member.key, member.value); });
  }
}

void ReadLayers(LevelData& level, const Json& entry) {
  const int size = level.Rows = level.Columns;
  if (size < 1 || size > Level::kMostColumns) Refuse("Columns: {} are too many or too few", size);
  if (level.JewelTypes < kFewestColors || level.JewelTypes > kMostColors)
    Refuse("JewelTypes: {} are too many or too few", level.JewelTypes);
  for (const MapLayer& layer : kLayers) {
    level.*layer.cells = entry.Has(layer.name)
                             ? At(layer.name, [&] { return ReadLayer(entry[layer.name], size); })
                             : Grid<int>(size, size);
  }
}

// The board stands in the middle although it has a column more: that stays empty.
void Open(LevelData& level) {
  const int columns = level.Columns + static_cast<int>(std::lround(2 * level.FixColumns));
  for (int column = 0; column < columns; ++column) {
    for (int row = 0; row < level.Rows; ++row) level.Map.Set(column, row, 1);
  }
}

}  // namespace

Catalogue::Catalogue(Source source) : _source(std::move(source)) {}

Catalogue& Catalogue::instance() {
  static const engine::WorldValue<Catalogue> catalogue(
      Catalogue([](std::string_view file) { return engine::assets().Text(fmt::format("levels/{}", file)); }));
  // A long sitting leads through many files, and none of them is needed for long but that of the mends.
  if (catalogue->_files.size() > kMostFiles)
    std::erase_if(catalogue->_files, [](const auto& file) { return file.first != kMends; });
  return catalogue.get();
}

std::string Catalogue::FileOf(int levelNumber) {
  return std::to_string((levelNumber - 1) / 100 * 100LL + 100);
}

const LevelFile& Catalogue::File(std::string_view name) {
  if (const auto known = _files.find(name); known != _files.end()) return known->second;
  const std::string text = _source(name).value_or(R"({"Levels": []})");
  return _files.emplace(name, At(fmt::format("levels/{}", name), [&] { return LevelFile(text); }))
      .first->second;
}

// --- Entries ---

Json Catalogue::Entry(std::string_view file, int levelNumber, int depth) {
  const Json* own = File(file).Find(levelNumber);
  if (!own) return {};

  Json entry = Json::Object();
  if (own->Has("SameAs")) entry = At("SameAs", [&] { return Borrowed((*own)["SameAs"], depth); });
  if (own->Has("BoardOf"))
    TakeBoard(entry, At("BoardOf", [&] { return Borrowed((*own)["BoardOf"], depth); }));
  for (const JsonMember& member : own->Members()) {
    if (FindLayer(member.key) && member.value.IsNumber()) {
      TakeLayer(entry, member.key, At(member.key, [&] { return Borrowed(member.value, depth); }));
    } else {
      entry.Set(member.key, member.value);
    }
  }
  return entry;
}

Json Catalogue::Borrowed(const Json& levelNumber, int depth) {
  const int number = Whole(levelNumber);
  if (depth >= kDeepest) Refuse("levels repeat each other in a circle");
  Json entry = Entry(FileOf(number), number, depth + 1);
  if (entry.IsNull()) Refuse("there is no level {}", number);
  return entry;
}

// Only for a level whose entry has been read: its repeats are known to come to an end.
const Json* Catalogue::FindMend(int levelNumber) {
  if (const Json* mend = File(kMends).Find(levelNumber)) return mend;
  const Json* own = File(FileOf(levelNumber)).Find(levelNumber);
  return own && own->Has("SameAs") ? FindMend(Whole((*own)["SameAs"])) : nullptr;
}

Json Catalogue::MendedEntry(int levelNumber) {
  Json entry = Entry(FileOf(levelNumber), levelNumber);
  const Json* mend = At("its mend", [&] { return FindMend(levelNumber); });
  if (!mend) return entry;
  if (mend->Has("Map")) {
    TakeBoard(entry, *mend);
    for (const char* list : {"DropLocations", "FruitDrop"}) entry.Remove(list);
  }
  for (const JsonMember& member : mend->Members()) entry.Set(member.key, member.value);
  return entry;
}

// --- Records ---

LevelData Catalogue::Build(std::string_view file, int levelNumber, const Json& entry) {
  const Json& head = File(file).Head();
  const Json& fields = entry.IsNull() ? head["Fallback"] : entry;
  LevelData level = Plain(levelNumber);
  At("Fixed", [&] { ReadFields(level, head["Fixed"]); });
  ReadFields(level, fields);
  ReadLayers(level, fields);

  const bool undrawn = !entry.IsNull() && !entry.Has("Map");
  if (undrawn) Open(level);
  const int counted = CountOpenCells(level.Map);
  level.SpreadCountLossCondition =
      undrawn ? entry["Binds"]["SpreadCountLossCondition"].Int(counted) : counted;
  return level;
}

LevelData Catalogue::Record(std::string_view file, int levelNumber) {
  return At(Place(file, levelNumber), [&] { return Build(file, levelNumber, Entry(file, levelNumber)); });
}

LevelData Catalogue::Record(int levelNumber) { return Record(FileOf(levelNumber), levelNumber); }

LevelData Catalogue::Mended(int levelNumber) {
  const std::string file = FileOf(levelNumber);
  return At(Place(file, levelNumber), [&] {
    const Json entry = MendedEntry(levelNumber);
    LevelData level = Build(file, levelNumber, entry);
    const bool isOurs = !entry.IsNull() && entry["Board"].Text() != "given";
    if (isOurs) OpenEnds(level, entry);
    return level;
  });
}

bool Catalogue::HasLayout(int levelNumber) {
  try {
    const Json entry = MendedEntry(levelNumber);
    if (entry.Has("Draw")) return false;
    return (entry.IsNull() ? File(FileOf(levelNumber)).Head()["Fallback"] : entry)["Map"].Size() > 0;
  } catch (const std::runtime_error&) {
    return false;  // whoever asks for its record is told why
  }
}
