#pragma once

#include "obstacles/Crate.h"

// Loses its shell when it is hit. All of a colour go together.
class Tortoise : public Crate {
 public:
  bool CanCollect() const { return HitLives == 0; }
};
