#pragma once

#include "engine/Engine.h"

// A jewel on the board.
class Jewel : public Component {
 public:
  int column = 0;
  int row = 0;
  int PowerUp = 0;  // 0: a plain one
};
