#pragma once

#include "obstacles/floor/Leaves.h"

// Ground on which a succulent may grow after a move.
class SucculentLand : public Leaves {
 public:
  bool ishit = false;
  bool isHaveBlock = false;  // a succulent stands here

  void CurrentJewelOnHit();  // makes room
};
