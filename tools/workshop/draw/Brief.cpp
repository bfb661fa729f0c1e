#include "workshop/draw/Brief.h"

#include <algorithm>
#include <cmath>

#include "levels/Catalogue.h"
#include "levels/LevelFields.h"
#include "workshop/check/News.h"
#include "workshop/check/Oddities.h"
#include "workshop/check/PlayFaults.h"
#include "workshop/check/Purpose.h"

namespace workshop {
namespace {

using engine::Json;

const Json& EntryOf(Catalogue& catalogue, std::string_view file, int levelNumber) {
  static const Json none;
  const Json* entry = catalogue.File(file).Find(levelNumber);
  return entry ? *entry : none;
}

bool BringsBoard(const Json& mend) { return mend.Has("Draw") || mend.Has("Map"); }

// What the record and the mend say of the level, with the fields that wait for its board.
Json EntryFor(Catalogue& catalogue, int levelNumber, bool ofMend) {
  const Json& mend = EntryOf(catalogue, Catalogue::kMends, levelNumber);
  Json entry = ofMend ? Json::Object() : EntryOf(catalogue, Catalogue::FileOf(levelNumber), levelNumber);
  if (!ofMend && BringsBoard(mend)) return entry;
  for (const Json* more : {&mend, &mend["Draw"]}) {
    for (const auto& [field, value] : more->Members()) entry.Set(field, value);
  }
  return entry;
}

LevelData LevelFor(Catalogue& catalogue, int levelNumber, bool ofMend, bool isNarrowed) {
  const Json& mend = EntryOf(catalogue, Catalogue::kMends, levelNumber);
  if (!ofMend && BringsBoard(mend)) return catalogue.Record(levelNumber);
  LevelData level = catalogue.Mended(levelNumber);
  for (const auto& [field, value] : mend["Draw"].Members()) ReadField(level, field, value);
  level.Rows = level.Columns;
  if (isNarrowed) level.FixColumns -= 0.5f;
  const Json entry = EntryFor(catalogue, levelNumber, ofMend);
  for (const char* list : {"DropLocations", "FruitDrop"})  // what isn't named follows from the board
    ReadField(level, list, entry.Has(list) ? entry[list] : Json::Array());
  return level;
}

Cells NonZero(const Grid<int>& grid) {
  Cells cells;
  for (const Spot at : Cells::Box(0, 0, grid.Columns(), grid.Rows())) {
    if (grid.Get(at.column, at.row) != 0) cells |= Cells::At(at);
  }
  return cells;
}

bool Permits(const Vocabulary::Use& use, int levelNumber) {
  return levelNumber >= use.first && (use.in.empty() || use.in.contains(levelNumber)) &&
         (use.within.empty() || use.within.contains(levelNumber));
}

// From a cell up or down to the edge; only its neighbour if something further on is needed.
Cells Beyond(Spot from, int up, Cells needed) {
  const Cells all = up > 0 ? Cells::Box(from.column, from.row + 1, 1, Cells::kSide)
                           : Cells::Box(from.column, 0, 1, from.row);
  return all & needed ? Cells::At(from.column, from.row + up) : all;
}

}  // namespace

Brief::Brief(Catalogue& catalogue, int levelNumber, bool ofMend, bool isNarrowed)
    : level(LevelFor(catalogue, levelNumber, ofMend, isNarrowed)),
      isPlayed(ofMend || !BringsBoard(EntryOf(catalogue, Catalogue::kMends, levelNumber))),
      isNarrowed(isNarrowed),
      binds(ofMend ? Json() : EntryOf(catalogue, Catalogue::FileOf(levelNumber), levelNumber)["Binds"]),
      site(level),
      goals(GoalsOf(level)),
      _entry(EntryFor(catalogue, levelNumber, ofMend)) {
  for (const Json& item : catalogue.File(Catalogue::FileOf(levelNumber)).Head()["Vocabulary"].Items()) {
    const Vocabulary vocabulary(item);
    if (!ofMend && vocabulary.from <= levelNumber && levelNumber <= vocabulary.to)
      _vocabularies.push_back(vocabulary);
  }
  if (ofMend && levelNumber <= kLastOfRoad) {
    for (const Item item : AllItems()) {
      if (IsNews(catalogue, level, item.sheet, item.code)) _news.insert(item);
    }
  }
  for (const Sheet sheet : kSheets) {
    if (!IsGiven(sheet)) SheetOf(level, sheet) = Grid<int>(level.Columns, level.Rows);
    _required[sheet] = BindsOf(sheet).has;
    for (const Vocabulary& vocabulary : _vocabularies) {
      const auto uses = vocabulary.layers.find(kLayers[sheet].name);
      if (uses == vocabulary.layers.end()) continue;
      for (const auto& [code, use] : uses->second) {
        if (use.first == levelNumber || use.in.contains(levelNumber)) _required[sheet].insert(code);
      }
    }
  }
  Measure();
  ReadOutline();
}

// The camera stands aside by half a cell for each column that stays empty.
void Brief::Measure() {
  width = height = level.Columns;
  area = Cells::Box(0, 0, width, height);
  for (const int column : binds.emptyColumns) area -= Cells::Column(column);
  for (const int row : binds.emptyRows) area -= Cells::Row(row);
  const int shown = level.Columns + static_cast<int>(std::lround(2 * level.FixColumns));
  const Cells aside = area - Cells::Box(0, 0, shown, height);
  const std::map<int, int>& census = BindsOf(kMap).census;
  const bool hasVoids =
      census.empty() ? Allows(kMap, kVoid)
                     : census.contains(kVoid) && census.at(kVoid) >= width * height - (area - aside).Count();
  if (hasVoids && !(aside & (site.perches | site.buried))) area -= aside;
  while (!(area & Cells::Column(width - 1))) --width;
  for (int column = 0; !(area & Cells::Column(column)); ++column) ++width;  // keeps the middle where it is
}

void Brief::ReadOutline() {
  const Cells givenCovers = NonZero(level.MapTop) | NonZero(level.MapDown) | NonZero(level.MapPath);
  clear = (site.Passages() | site.buried | site.perches | givenCovers) & area;
  needed = (clear | site.marked | site.curtained) & area;
  seats = HairBallsOf(level);
  for (const DropLocation& entry : level.DropLocations) sky |= Beyond({entry.column, entry.row}, 1, needed);
  for (const DropperLocation& entry : level.DropperLocations) {
    if (entry.isShow == 1) sky |= Beyond({entry.column, entry.row}, 1, needed);
  }
  for (const Spot exit : site.exits) sky |= Beyond(exit, -1, needed);
  for (const auto& [from, to] : site.pipes) {
    const bool isStraight = from.column == to.column && from.row > to.row;
    gaps |= isStraight ? Cells::Box(to.column, to.row + 1, 1, from.row - to.row - 1)
                       : Cells::At(from.column, from.row - 1) | Cells::At(to.column, to.row + 1);
  }
  sky = (sky & area) - needed;
  gaps = (gaps & area) - needed;
}

const Binds::OfLayer& Brief::BindsOf(Sheet sheet) const {
  return binds.layers.find(kLayers[sheet].name)->second;
}

bool Brief::Allows(Sheet sheet, int code) const {
  const Binds::OfLayer& layer = BindsOf(sheet);
  if (layer.lacks.contains(code) || _news.contains({sheet, code})) return false;
  if (code == kVoid) return true;
  if (layer.given || layer.used == false || (layer.only && !layer.only->contains(code))) return false;
  if (!layer.census.empty()) return layer.census.contains(code);
  return std::ranges::all_of(_vocabularies, [&](const Vocabulary& vocabulary) {
    const auto uses = vocabulary.layers.find(kLayers[sheet].name);
    if (uses == vocabulary.layers.end()) return true;
    const auto use = uses->second.find(code);
    return use == uses->second.end() ? vocabulary.partial : Permits(use->second, level.LevelNumber);
  });
}

bool Brief::Asks(std::string_view goal) const { return std::ranges::count(goals, goal, &Goal::name) > 0; }

void Brief::Complete(LevelData& board) const {
  if (isPlayed) OpenEnds(board, _entry);
}

std::vector<std::string> Brief::Faults(const LevelData& board) const {
  std::vector<std::string> faults = binds.Faults(board);
  const auto add = [&](const std::vector<std::string>& more) {
    faults.insert(faults.end(), more.begin(), more.end());
  };
  for (const Vocabulary& vocabulary : _vocabularies) add(vocabulary.Faults(board));
  add(PlayFaults(board, binds));
  if (isPlayed) add(PlaceFaults(board));
  if (isPlayed) add(CornerFaults(board));
  if (isPlayed) add(Oddities(board, binds));
  if (isPlayed) add(EntryFaults(board));
  if (isPlayed) add(ReachFaults(board));
  if (isPlayed && level.LevelNumber >= kFirstByTool) add(SideFaults(board));
  if (isPlayed && level.LevelNumber <= kLastOfRoad) add(SupplyFaults(board));
  if (isPlayed && level.LevelNumber <= kLastOfRoad) add(PurposeFaults(board));
  return faults;
}

}  // namespace workshop
