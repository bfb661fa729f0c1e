#pragma once

#include "engine/Engine.h"

// Marks a cell that spreading leaves have reached.
class LeavesSpread : public Component {
 public:
  int column = 0, row = 0;

  void SetLocation(int _column, int _row) {
    column = _column;
    row = _row;
  }
};
