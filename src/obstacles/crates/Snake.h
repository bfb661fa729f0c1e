#pragma once

#include "obstacles/Block.h"

// Lies over several cells and shrinks when it is hit.
class Snake : public Block {
 protected:
  void TakeHit(const Hit& hit) override;
};
