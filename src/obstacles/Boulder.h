#pragma once

#include "engine/Engine.h"

// Takes over the end of a large obstacle: it frees the cells at once, or a wave rolls over the board first.
class Boulder : public Component {
 public:
  void BoulderDestroy(int column, int row);
};
