#pragma once

#include "obstacles/Crate.h"

// The head of a weeder, which mows a path of grass.
class WeederStart : public Crate {
 public:
  bool busing = false;  // it moves
  int moveCount = 0;    // steps still to go
  bool isComplete = false;

  void Init2(int pathId);
  void StartGame();
};
