#pragma once

#include "obstacles/Crate.h"

// Spreads fire while it burns.
class Torch : public Crate {
 public:
  int Code = 0;
  bool IsOn = false;

  void MoveSpread();  // its part after a move in which no fire spread
};
