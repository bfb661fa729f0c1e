#pragma once

#include "board/Cell.h"
#include "board/Grid.h"

class Level;

// The colours of a board in a player's head: clear a match, let what is seen fall straight down, and
// look for the next special. What will fall in from above is unknown.
class Foresight {
 public:
  explicit Foresight(const Level& level);

  // The longest line that falls together by itself after this swap, or that one more swap would make. An
  // angle counts as 4.
  int LongestAfter(Cell one, Cell other) const;

 private:
  static constexpr int kWall = -2, kUnknown = -1, kColorless = 0;  // colours count from 1

  void Swap(Cell one, Cell other);
  int Run(Cell cell, Cell way) const;
  int LongestAt(Cell cell) const;
  int ClearMatches();  // answers the longest
  void Fall();
  int LongestByASwap();

  int _columns, _rows;
  Grid<int> _colors;
};
