#pragma once

#include "board/LevelData.h"
#include "workshop/check/Cells.h"

namespace workshop {

// Trophies, and what the level asks for, where hardly a line comes about that would hit them: only blasts do.
// Hard rocks are meant to be like that.
Cells OutOfReach(const LevelData& level);

// The foot of narrow lanes, and exits through which no line lies across: a fruit stands on the last piece
// there.
Cells FruitTraps(const LevelData& level);

}  // namespace workshop
