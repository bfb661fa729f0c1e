#pragma once

#include "obstacles/Crate.h"

// Dives and comes up again between moves; only above the water can it be hit.
class RubberDuck : public Crate {
 public:
  int CurType = 0;  // 0: above the water

  bool CanHit() const { return CurType == 0 && !IsButterflyAttack; }
  bool CountsFor(std::string_view objective) const override {
    return objective == "RubberDuck" ? CanHit() : Crate::CountsFor(objective);
  }
};
