#pragma once

#include <cmath>

#include "engine/base/Math.h"

// A place on the board. Column 0 is at the left, row 0 at the bottom.
struct Cell {
  int Column = 0, Row = 0;

  static Cell Around(engine::Vec3 point) {
    return {static_cast<int>(std::floor(point.x + 0.5f)), static_cast<int>(std::floor(point.y + 0.5f))};
  }
  engine::Vec3 Middle() const { return {static_cast<float>(Column), static_cast<float>(Row)}; }
  bool operator==(const Cell&) const = default;
};

// Where a piece falls next.
struct Coordination {
  int column = 0, row = 0;
  bool isFaster = false;  // across a hole, or towards one

  bool operator==(const Coordination&) const = default;
};
