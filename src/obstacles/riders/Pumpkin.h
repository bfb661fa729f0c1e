#pragma once

#include "engine/Engine.h"

// Grows back unless it is cleared in the move after its first hit.
class Pumpkin : public Component {
 public:
  void OnHit(int column, int row, int level);
  void Recovery();
};
