#pragma once

#include "engine/Engine.h"

// Rides on a shelled piece and spreads snow when it breaks.
class Snowman : public Component {
 public:
  void OnHit(int column, int row, int level);
};
