#pragma once

#include "engine/Engine.h"

// An arrow where fruits leave the board.
class BananaArrowControl : public Component {
 public:
  int column = 0, row = 0;
};
