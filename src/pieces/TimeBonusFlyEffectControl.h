#pragma once

#include "engine/Engine.h"

// Moves that a piece has brought fly to their counter.
class TimeBonusFlyEffectControl : public Component {
 public:
  void FlyToTitle(int addMove);
};
