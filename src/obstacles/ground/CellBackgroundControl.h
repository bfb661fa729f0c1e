#pragma once

#include "engine/Engine.h"

// A tile of the ground under a cell.
class CellBackgroundControl : public Component {
 public:
  int row = 0, column = 0;
};
