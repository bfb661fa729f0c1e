#pragma once

#include "board/LevelData.h"
#include "workshop/check/Cells.h"

namespace workshop {

Cells FruitComesTo(const LevelData& level);

// Where a fruit can come and never get out again, though all that breaks be gone.
Cells CornersOf(const LevelData& level);

}  // namespace workshop
