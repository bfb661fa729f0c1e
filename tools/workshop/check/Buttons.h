#pragma once

#include <vector>

#include "board/LevelData.h"
#include "workshop/check/Cells.h"

namespace workshop {

// Threads join buttons of a kind, and when one of them goes, all go.
struct Buttons {
  Cells all, weak;  // a hit is enough for the weak ones
  int hits = 0;     // on one of them, until they go
};

std::vector<Buttons> ButtonsOf(const LevelData& level);
int HitsForButtons(const LevelData& level);     // all of them
inline constexpr int kLeastHitsForButtons = 6;  // with fewer they have gone before a player has aimed at them

}  // namespace workshop
