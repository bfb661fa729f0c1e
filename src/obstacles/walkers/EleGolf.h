#pragma once

#include "obstacles/Crate.h"

// A golf ball, which rolls on after each hit.
class EleGolf : public Crate {
 public:
  int moveCount = 0;    // steps still to go
  bool busing = false;  // it rolls
};
