#pragma once

// A place on the board. Column 0 is at the left, row 0 at the bottom.
struct Cell {
  int Column = 0, Row = 0;

  bool operator==(const Cell&) const = default;
};

// Where a piece falls next.
struct Coordination {
  int column = 0, row = 0;
  bool isFaster = false;  // across a hole, or towards one

  bool operator==(const Coordination&) const = default;
};
