#pragma once

#include "board/LevelData.h"
#include "engine/base/Random.h"
#include "workshop/check/Cells.h"

namespace workshop {

// Where the obstacles of a board stand among its jewels.
enum class Manner { Heap, Sides, Middle, Walls, Islands, Chambers };

// Two levels in five have a heap below the jewels, and seldom two in a row. The others try the other manners.
bool HasHeap(int levelNumber);
Manner ChooseManner(int levelNumber, engine::Random& random);

Cells PlacesFor(Manner manner, int width, int height);  // none for a heap: it lies as low as it can

float DepthOf(const LevelData& board);  // by how many rows the obstacles lie below the jewels, on average

}  // namespace workshop
