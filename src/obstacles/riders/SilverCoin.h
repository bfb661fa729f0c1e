#pragma once

#include "engine/Engine.h"

// A coin that the player collects.
class SilverCoin : public Component {
 public:
  void OnHit(int column, int row, int lilipadHitPoints);
};
