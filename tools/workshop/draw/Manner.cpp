#include "workshop/draw/Manner.h"

#include <algorithm>
#include <cmath>

#include "workshop/check/Stuff.h"

namespace workshop {

// Multiples of the golden ratio are spread evenly, however few follow each other.
bool HasHeap(int levelNumber) {
  constexpr double kGolden = 0.6180339887, kHeaps = 0.4;
  return std::fmod(levelNumber * kGolden, 1) < kHeaps;
}

Manner ChooseManner(int levelNumber, engine::Random& random) {
  return HasHeap(levelNumber) ? Manner::Heap : static_cast<Manner>(random.Range(1, 6));
}

Cells PlacesFor(Manner manner, int width, int height) {
  const Cells all = Cells::Box(0, 0, width, height);
  switch (manner) {
    case Manner::Heap:
      return {};
    case Manner::Sides:
      return all - Cells::Box(2, 0, width - 4, height);
    case Manner::Middle:
      return Cells::Box(2, 2, width - 4, height - 4);
    case Manner::Walls:
      return (Cells::Column(2) | Cells::Column(width - 3) | Cells::Column(width / 2)) & all;
    case Manner::Islands:
      return Cells::Box(1, 1, 2, 2) | Cells::Box(width - 3, 1, 2, 2) | Cells::Box(1, height - 4, 2, 2) |
             Cells::Box(width - 3, height - 4, 2, 2) | Cells::Box(width / 2 - 1, height / 2 - 1, 3, 3);
    case Manner::Chambers:
      return Cells::Box(1, 1, width - 2, height - 3) - Cells::Box(3, 3, width - 6, height - 7);
  }
  return {};
}

float DepthOf(const LevelData& board) {
  int jewels = 0, jewelRows = 0, others = 0, otherRows = 0;
  for (const Spot at : Cells::Box(0, 0, board.Columns, board.Rows)) {
    const Stuff& stuff = StuffOf(kMap, board.Map.Get(at.column, at.row));
    if (stuff.role <= Role::Hole || stuff.family == "empty") continue;
    const bool isPlain = stuff.family == "jewel" || stuff.family == "tinted";
    (isPlain ? jewels : others) += 1;
    (isPlain ? jewelRows : otherRows) += at.row;
  }
  return jewels && others ? static_cast<float>(jewelRows) / jewels - static_cast<float>(otherRows) / others
                          : 0;
}

}  // namespace workshop
