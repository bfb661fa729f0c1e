#pragma once

#include <utility>
#include <vector>

#include "board/LevelData.h"
#include "workshop/check/Cells.h"

namespace workshop {

// What the lists of a level say about its cells, before there is any board.
struct Site {
  explicit Site(const LevelData& level);

  Cells Listed() const { return Passages() | perches | buried | curtained | marked; }
  Cells Passages() const;  // where pieces come and go

  Cells entries;  // drop points and droppers
  Cells exits;    // of fruit, besides the bottom row
  Cells perches;  // of birds and guns
  Cells buried;   // penguins and butterflies lie there, and want something over them
  Cells curtained;
  Cells spread;                              // where the spreading leaves begin
  Cells marked;                              // anything else is placed there
  bool awaitsLilyPads = false;               // a curtain does
  std::vector<std::pair<Spot, Spot>> pipes;  // teleporters: from, to
};

// Penguins and butterflies lie below what the player clears away.
bool IsBuried(const DropLocation& item);

// They sit on pieces. Some are listed, others lie in `MapTop`.
Cells HairBallsOf(const LevelData& level);

// The k-th sender of a code feeds the k-th receiver.
std::vector<std::pair<Spot, Spot>> PairTeleporters(std::vector<std::pair<int, Spot>> ends);

// The cells under an entry of `AllDrop`, by the size in its name: "PenguinS_2x3", "QV_23", "CurFe_4x2:b:9".
Cells CellsOf(const DropLocation& item);

}  // namespace workshop
