#pragma once

#include "obstacles/Crate.h"

// A tile that turns over when it is hit. All of a colour go together.
class PuzzleSecond : public Crate {
 public:
  bool CanCollect() const { return HitLives == 0; }
};
