#include "workshop/draw/Taste.h"

#include <cmath>
#include <map>

#include "workshop/check/Stuff.h"

namespace workshop {
namespace {

constexpr int kNone = 0, kAll = 511;

template <class Take>
void ForWindows(Cells shape, Take take) {
  unsigned left = 0, middle = 0;
  for (int column = 0; column < Cells::kSide + 2; ++column) {
    const unsigned right = column < Cells::kSide ? shape.RowsOf(column) << 2 : 0;
    for (int row = 0; (left | middle | right) >> row; ++row)
      take((left >> row & 7) | (middle >> row & 7) << 3 | (right >> row & 7) << 6);
    left = middle;
    middle = right;
  }
}

int Rearranged(int window, auto from) {
  int result = 0;
  for (int cell = 0; cell < 9; ++cell) result |= (window >> from(cell / 3, cell % 3) & 1) << cell;
  return result;
}

}  // namespace

Taste::Taste(const std::vector<LevelData>& examples) : _ideas(KnownIdeas()) {
  const std::vector<Idea> learned = IdeasOf(examples);
  _ideas.insert(_ideas.end(), learned.begin(), learned.end());

  std::array<float, 512> seen{};
  for (const LevelData& level : examples) {
    for (const Cells shape : ShapesOf(level)) ForWindows(shape, [&](int window) { ++seen[window]; });
  }
  constexpr float kCommon = 900;  // sightings, however it is turned
  for (int window = kNone + 1; window < kAll; ++window) {
    float sightings = 1;
    for (int turned = window, turns = 0; turns < 4; ++turns) {
      turned = Rearranged(turned, [](int column, int row) { return row * 3 + 2 - column; });
      sightings +=
          seen[turned] + seen[Rearranged(turned, [](int column, int row) { return (2 - column) * 3 + row; })];
    }
    _oddness[window] = std::max(0.0f, std::log(kCommon / sightings));
  }
}

float Taste::Oddness(Cells shape) const {
  float oddness = 0;
  ForWindows(shape, [&](int window) { oddness += _oddness[window]; });
  return oddness;
}

std::vector<Cells> ShapesOf(const LevelData& level) {
  std::map<std::pair<Sheet, std::string_view>, Cells> families;
  Cells all, jewels;
  for (const Spot at : Cells::Box(0, 0, level.Columns, level.Rows)) {
    for (const Sheet sheet : {kMap, kTop, kDown}) {
      const Stuff& stuff = StuffOf(sheet, SheetOf(level, sheet).Get(at.column, at.row));
      if (stuff.role <= Role::Filler) continue;
      const bool isPlain =
          stuff.family == "tinted" || stuff.family == "jewel" || stuff.role == Role::Teleporter;
      const Cells cells = Cells::Box(at.column, at.row, stuff.width, stuff.height);
      (isPlain ? jewels : families[{sheet, stuff.family}]) |= cells;
      all |= cells;
    }
  }
  std::vector<Cells> shapes = {all, jewels};
  for (const auto& [family, cells] : families) shapes.push_back(cells);
  return shapes;
}

}  // namespace workshop
