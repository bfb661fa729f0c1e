#pragma once

#include <fmt/format.h>

#include <string>
#include <string_view>
#include <vector>

#include "board/LevelData.h"
#include "workshop/check/Cells.h"

namespace workshop {

// What is wrong with a board, in words.
using Faults = std::vector<std::string>;

// Names the first of these cells, if there is any.
inline void Complain(Faults& faults, Cells where, std::string_view what) {
  if (!where) return;
  const Spot first = *where.begin();
  faults.push_back(fmt::format("({},{}): {}", first.column, first.row, what));
}

// By their code in `Map`.
Cells CellsWhere(const LevelData& level, auto fits) {
  Cells cells;
  for (const Spot at : Cells::Box(0, 0, level.Columns, level.Rows)) {
    if (fits(level.Map.Get(at.column, at.row))) cells |= Cells::At(at);
  }
  return cells;
}

}  // namespace workshop
