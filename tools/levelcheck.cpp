// Tells what is wrong with the levels in assets/levels: what the game would refuse, and what would spoil the
// play of a drawn board. Run it after every change to a level.

#include <fmt/format.h>

#include <algorithm>
#include <filesystem>
#include <map>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "board/LevelData.h"
#include "engine/base/Text.h"
#include "engine/files/Files.h"
#include "factory/ItemRegistry.h"
#include "factory/MapCodes.h"
#include "levels/LevelFile.h"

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
  static const ItemRegistry items;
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

// --- A hundred brings in its codes one by one, and uses each in a fixed number of levels ---

void CheckCodes(const LevelFile& file, const std::vector<LevelData>& drawn) {
  const std::pair<std::string_view, Grid<int> LevelData::*> layers[] = {
      {"Map", &LevelData::Map}, {"MapTop", &LevelData::MapTop}, {"MapDown", &LevelData::MapDown}};
  for (const auto& [layer, grid] : layers) {
    std::map<int, std::set<int>> levelsOf;
    for (const LevelData& level : drawn) {
      ForCells(level, [&, cells = level.*grid](int column, int row) {
        levelsOf[cells.Get(column, row)].insert(level.LevelNumber);
      });
    }
    const auto codes = file.codes.find(layer);
    if (codes == file.codes.end()) continue;
    for (const auto& [code, use] : codes->second) {
      const std::set<int>& levels = levelsOf[code];
      for (const LevelData& level : drawn) {
        const bool first = level.LevelNumber == use.firstLevel;
        if (levels.contains(level.LevelNumber) ? level.LevelNumber < use.firstLevel : first)
          Fault(level, "{} {} shall come first in level {}", layer, code, use.firstLevel);
      }
      const auto later = std::ranges::count_if(
          file.Numbers(), [&](int number) { return number >= use.firstLevel && !file.HasLayout(number); });
      const int count = static_cast<int>(levels.size());
      if (!IsIn(use.levels, count, count + static_cast<int>(later)))
        Fault(drawn.back(), "{} {} is in {} levels, not {}", layer, code, count, use.levels);
    }
  }
}

void CheckFile(const std::filesystem::path& path) {
  const LevelFile file(path.string(), engine::ReadFile(path).value_or(""));
  std::vector<LevelData> drawn;
  for (const int number : file.Numbers()) {
    try {
      const LevelData level = file.GetLevel(number);
      if (file.HasLayout(number)) drawn.push_back(level);
    } catch (const std::exception& error) {
      ++faults;
      fmt::print("{}\n", error.what());
    }
  }
  for (const LevelData& level : drawn) {
    CheckObjectives(level);
    ListMissingKinds(level);
    CheckFruit(level);
    CheckFirstMove(level);
    CheckColors(level);
  }
  if (!drawn.empty()) CheckCodes(file, drawn);
  fmt::print("{}: {} of {} levels are drawn.\n", path.filename().string(), drawn.size(),
             file.Numbers().size());
}

}  // namespace

int main(int count, char** arguments) {
  std::vector<std::filesystem::path> files(arguments + 1, arguments + count);
  if (files.empty()) {
    for (const auto& entry : std::filesystem::directory_iterator(TESSMERE_ASSETS "/levels"))
      files.push_back(entry.path());
  }
  std::ranges::sort(files);
  try {
    for (const std::filesystem::path& file : files) CheckFile(file);
  } catch (const std::exception& error) {
    ++faults;
    fmt::print("{}\n", error.what());
  }
  return faults ? 1 : 0;
}
