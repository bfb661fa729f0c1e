#pragma once

#include <vector>

#include "engine/base/Math.h"

class Level;

// How the camera shows a board: between the bars, as wide as the window, up to two thirds of its height.
struct BoardFit {
  float size = 0;    // half the height of the picture, in cells
  float middle = 0;  // the row that lies in the middle of it

  float CellsPerUnit() const;  // of the bars
};

// `shape` is the width of the window for one of its height. No rule of play may ask for it.
BoardFit FitBoard(const Level& level, float shape);

// The upper edge of a column, with what hangs over it.
float UpperEdge(const Level& level, int column);
// Where two neighbouring columns end at one height, and nothing hangs over them: a seat for the dragon.
std::vector<engine::Vec2> LedgesOf(const Level& level);
