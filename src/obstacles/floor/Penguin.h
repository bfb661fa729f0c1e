#pragma once

#include "engine/Engine.h"

// Lies under leaves and obstacles, over several cells, and is free when all of them are clear.
class Penguin : public Component {
 public:
  int column = 0, row = 0;
  int penguinWidth = 1, penguinHeight = 1;
  float ButterflyBuff = 0;  // not 0: butterflies fly up when it is free, after so many seconds

  virtual void SetLocation(int _column, int _row) {
    column = _column;
    row = _row;
  }
  void CollectCheck();
};
