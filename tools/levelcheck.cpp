// Tells what is wrong with the levels in assets/levels: what the game would refuse, and what would spoil the
// play of a drawn board. Run it after every change to a level: `levelcheck`, or `levelcheck 200 300` for some
// files.

#include <fmt/format.h>

#include <algorithm>
#include <filesystem>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "board/LevelData.h"
#include "engine/World.h"
#include "engine/base/Text.h"
#include "engine/files/Files.h"
#include "factory/ItemRegistry.h"
#include "factory/MapCodes.h"
#include "levels/Binds.h"
#include "levels/Catalogue.h"
#include "levels/LevelValues.h"
#include "obstacles/Templates.h"

using engine::Json;

namespace {

int faults = 0;

template <class... Values>
void Fault(const LevelData& level, fmt::format_string<Values...> text, Values&&... values) {
  ++faults;
  fmt::print("level {}: {}\n", level.LevelNumber, fmt::format(text, std::forward<Values>(values)...));
}

constexpr bool IsIn(int code, int first, int last) { return first <= code && code <= last; }

template <class Take>
void ForCells(const LevelData& level, Take take) {
  for (int column = 0; column < level.Columns; ++column) {
    for (int row = 0; row < level.Rows; ++row) take(column, row);
  }
}

// --- What the objectives ask for stands on the board ---

const ItemRow* ItemAt(const LevelData& level, int column, int row) {
  const ItemRegistry& items = ItemRegistry::instance();
  const auto item = FindItemOfCode(level.Map.Get(column, row));
  return item ? items.Find(item->name) : nullptr;
}

int Sources(const LevelData& level, std::string_view objective, int column, int row) {
  const ItemRow* item = ItemAt(level, column, row);
  const PieceOfCode* piece = FindPieceOfCode(level.Map.Get(column, row));
  if (objective == "Reinforce") return IsIn(level.MapTop.Get(column, row), 1, 3);
  if (objective == "Leaves")
    return IsIn(level.MapDown.Get(column, row), 6, 8) || (item && item->leaves > 0) ||
           (piece && piece->leaves > 0);
  return item && item->objective.name == objective ? item->objective.all : 0;
}

void CheckObjectives(const LevelData& level) {
  for (std::size_t i = 0; i + 1 < level.ObstacleName.size(); i += 2) {
    const std::string& name = level.ObstacleName[i];
    const int asked = engine::ToInt(level.ObstacleName[i + 1]);
    int found = 0;
    ForCells(level, [&](int column, int row) { found += Sources(level, name, column, row); });
    if (found != asked) Fault(level, "it asks for {} \"{}\", the board has {}", asked, name, found);
  }
}

// Says what stands in a drawing and not yet on the board: kinds that are still to come.
void ListMissingKinds(const LevelData& level) {
  constexpr int empty[] = {0, -1, -2, 53};  // no cell, an empty one, a hole, a part of a large item
  std::set<std::string> missing;
  ForCells(level, [&](int column, int row) {
    const int code = level.Map.Get(column, row);
    const auto item = FindItemOfCode(code);
    const ItemRow* kind = ItemAt(level, column, row);
    if (item && (!kind || !kind->source)) missing.insert(item->name);
    if (!item && !FindPieceOfCode(code) && std::ranges::find(empty, code) == std::end(empty))
      Fault(level, "nothing comes of code {} at ({},{})", code, column, row);
  });
  for (const std::string& name : missing)
    fmt::print("level {}: {} is still to come\n", level.LevelNumber, name);
}

// Without fruit that falls in by itself, every one comes from the board or a dropper.
void CheckFruit(const LevelData& level) {
  constexpr int fruit = 8;
  if (level.BananaDrop) return;
  int count = 0;
  ForCells(level, [&](int column, int row) { count += level.Map.Get(column, row) == fruit; });
  for (const DropperLocation& dropper : level.DropperLocations) {
    for (std::size_t i = 0; i + 1 < dropper.dropMax.size(); i += 2)
      count += dropper.dropMax[i] == fruit ? dropper.dropMax[i + 1] : 0;
  }
  if (count != level.BananaCount) Fault(level, "it asks for {} fruits and has {}", level.BananaCount, count);
}

// --- The first sight: nothing matches yet, but something can ---

struct Piece {
  enum { None = 0, Blue = 3, White = 8, Orb = 100, Drawn = 101 };  // drawn: the game finds a fitting colour
  int color = None;
  bool special = false, locked = false;

  bool Matches(const Piece& other) const { return color == other.color && IsIn(color, Blue, White); }
};

Piece PieceAt(const LevelData& level, int column, int row) {
  const int code = level.Map.Get(column, row), cover = level.MapTop.Get(column, row);
  if (IsIn(cover, 1, 10)) return {};
  const bool chained = IsIn(cover, 11, 13);
  if (IsIn(code, -8, -3)) return {.color = -code, .locked = chained};
  if (IsIn(code, -18, -13)) return {.color = -code - 10, .locked = chained};
  if (IsIn(code, 10013, 10068))
    return {
        .color = code % 10, .special = true, .locked = chained || IsIn(code, 10033, 10048) || code > 10060};
  if (code == 4 || code == 14) return {.color = Piece::Orb, .special = true, .locked = chained || code == 14};
  if (code == 1 || code == 2 || code == 3 || code == -19) return {.color = Piece::Drawn};
  return {};
}

bool HasLineAt(const Grid<Piece>& pieces, int column, int row) {
  const Piece piece = pieces.Get(column, row);
  for (const auto& [right, up] : {std::pair(1, 0), {0, 1}}) {
    int length = 1;
    for (const int way : {1, -1}) {
      int step = way;
      while (piece.Matches(pieces.Get(column + step * right, row + step * up))) ++length, step += way;
    }
    if (length >= 3) return true;
  }
  return false;
}

bool CanSwap(Grid<Piece> pieces, int column, int row, int right, int up) {
  const Piece one = pieces.Get(column, row), other = pieces.Get(column + right, row + up);
  if (one.color == Piece::None || other.color == Piece::None || one.locked || other.locked) return false;
  if ((one.special && other.special) || one.color == Piece::Orb || other.color == Piece::Orb) return true;
  pieces.Set(column, row, other);
  pieces.Set(column + right, row + up, one);
  return HasLineAt(pieces, column, row) || HasLineAt(pieces, column + right, row + up);
}

void CheckFirstMove(const LevelData& level) {
  Grid<Piece> pieces(level.Columns, level.Rows);
  bool canMove = false;
  ForCells(level, [&](int column, int row) { pieces.Set(column, row, PieceAt(level, column, row)); });
  ForCells(level, [&](int column, int row) {
    if (HasLineAt(pieces, column, row)) Fault(level, "there is a ready line at ({},{})", column, row);
    canMove = canMove || pieces.Get(column, row).color == Piece::Drawn ||
              CanSwap(pieces, column, row, 1, 0) || CanSwap(pieces, column, row, 0, 1);
  });
  if (!canMove) Fault(level, "there is no first move");
}

// A colour that never falls in leaves single pieces behind. Four boards open with a few all the same.
void CheckColors(const LevelData& level) {
  constexpr int knowing[] = {5, 6, 8, 9};
  if (std::ranges::find(knowing, level.LevelNumber) != std::end(knowing)) return;
  ForCells(level, [&](int column, int row) {
    const int color = PieceAt(level, column, row).color;
    if (IsIn(color, Piece::Blue + level.JewelTypes, Piece::White))
      Fault(level, "the colour at ({},{}) never falls in", column, row);
  });
}

// A box of gems lies on two by two cells: its code stands at the lower left, a filler on the three others.
void CheckGemBoxes(const LevelData& level) {
  ForCells(level, [&](int column, int row) {
    const int code = level.Map.Get(column, row);
    if (code != 1052 && code != 1054 && code != 1056) return;
    for (const auto& [right, up] : {std::pair(1, 0), {0, 1}, {1, 1}}) {
      const int filler = level.Map.Get(column + right, row + up);
      if (filler != 53 && filler != 1053)
        return Fault(level, "code {} at ({},{}) has no room for its 2 x 2 cells", code, column, row);
    }
  });
}

// What we ask of our own boards. Given ones are played as they are.
void CheckPlay(const LevelData& level) {
  CheckGemBoxes(level);
  CheckObjectives(level);
  ListMissingKinds(level);
  CheckFruit(level);
  CheckFirstMove(level);
  CheckColors(level);
}

// --- The form of a record, and what binds its board ---

void CheckRecord(const LevelData& level) {
  const bool hasCells = level.Map != Grid<int>(level.Columns, level.Rows);
  if (hasCells && level.MaxMoves < 1 && level.TimeLimit < 1) Fault(level, "it has neither moves nor time");
  for (std::size_t i = 1; i < level.ObstacleName.size(); i += 2) {
    if (engine::ToInt(level.ObstacleName[i], -1) < 0)
      Fault(level, "\"{}\" is no count", level.ObstacleName[i]);
  }
}

void CheckBoard(const LevelData& level, const Json& entry, const Binds& binds,
                const std::vector<Vocabulary>& vocabularies) {
  for (const std::string& fault : binds.Faults(level)) Fault(level, "{}", fault);
  for (const Vocabulary& vocabulary : vocabularies) {
    for (const std::string& fault : vocabulary.Faults(level)) Fault(level, "{}", fault);
  }
  const std::string maker = entry["Board"].Text();
  if (maker == "hand" || maker == "tool") {
    CheckPlay(level);
  } else if (maker != "given") {
    Fault(level, "Board shall say who made it: given, hand or tool");
  }
}

// What is thrown is a fault, and the check goes on.
template <class Check>
void Try(Check check) {
  try {
    check();
  } catch (const std::exception& error) {
    ++faults;
    fmt::print("{}\n", error.what());
  }
}

void CheckLevel(Catalogue& catalogue, const std::string& file, int number,
                const std::vector<Vocabulary>& vocabularies) {
  const bool isMend = file == Catalogue::kMends;
  const LevelData level = isMend ? catalogue.Mended(number) : catalogue.Record(file, number);
  const Json& entry = *catalogue.File(file).Find(number);
  const Binds binds =
      level_values::At(fmt::format("level {}: Binds", number), [&] { return Binds(entry["Binds"]); });
  CheckRecord(level);
  if (level.IsAB != (file == Catalogue::kVariants))
    Fault(level, "IsAB is for the variants, and for all of them");
  if (isMend && !entry.Has("Why")) Fault(level, "its mend doesn't say why");
  if (entry.Has("Draw") && (!isMend || entry.Has("Map"))) Fault(level, "Draw is for a mend without a board");
  if (!isMend && !level.IsAB && Catalogue::FileOf(number) != file)
    Fault(level, "it doesn't belong in {}", file);
  if (entry["Map"].IsArray()) CheckBoard(level, entry, binds, vocabularies);
}

void CheckFile(Catalogue& catalogue, const std::string& name) {
  const LevelFile& file = catalogue.File(name);
  std::vector<Vocabulary> vocabularies;
  for (const Json& item : file.Head()["Vocabulary"].Items())
    vocabularies.push_back(level_values::At(name + ": Vocabulary", [&] { return Vocabulary(item); }));
  Try([&] { catalogue.Record(name, 0); });  // the fallback
  for (const int number : file.Numbers()) Try([&] { CheckLevel(catalogue, name, number, vocabularies); });
}

}  // namespace

int main(int count, char** arguments) {
  const engine::World world({.templates = AddObstacleTemplates});
  const std::filesystem::path folder = TESSMERE_ASSETS "/levels";
  Catalogue catalogue(
      [&](std::string_view file) { return engine::ReadFile(folder / fmt::format("{}.json", file)); });

  std::set<std::string> files;
  for (int i = 1; i < count; ++i) files.insert(std::filesystem::path(arguments[i]).stem());
  if (files.empty()) {
    for (const auto& entry : std::filesystem::directory_iterator(folder)) files.insert(entry.path().stem());
  }

  int levels = 0, drawn = 0;
  for (const std::string& file : files) {
    Try([&] {
      const std::vector<int> numbers = catalogue.File(file).Numbers();
      if (numbers.empty() && file != Catalogue::kMends) level_values::Refuse("{}: there are no levels", file);
      CheckFile(catalogue, file);
      if (file == Catalogue::kMends || file == Catalogue::kVariants) return;
      levels += std::ssize(numbers);
      drawn += std::ranges::count_if(numbers, [&](int number) { return catalogue.HasLayout(number); });
    });
  }
  fmt::print("{} of {} levels have a board; {} faults.\n", drawn, levels, faults);
  return faults ? 1 : 0;
}
