#pragma once

#include "board/LevelData.h"
#include "workshop/check/Cells.h"

namespace workshop {

// Trophies, and what the level asks for, where no line of three fits that would hit them: only blasts do.
// Also lanes in which a fruit gets stuck. Hard rocks are meant to be like that.
Cells OutOfReach(const LevelData& level);

}  // namespace workshop
