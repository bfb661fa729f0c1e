#pragma once

#include "obstacles/Crate.h"

// The tail of a weeder, which comes to meet its head.
class WeederEnd : public Crate {
 public:
  bool busing = false;  // it moves
  int moveCount = 0;    // steps still to go
  bool isComplete = false;
};
