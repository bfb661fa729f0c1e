#pragma once

#include "obstacles/floor/Leaves.h"

// Ground on which a succulent may grow after a move. Torn up, it counts as "Succulent".
class SucculentLand : public Leaves {
 public:
  static int KeyOf(int column, int row) { return 100 * column + row; }  // among the board's paths

  bool ishit = false;
  bool isHaveBlock = false;  // a succulent stands here

  void OnHit(const Ref<Jewel>& jewel, int powerup, bool iseffecthit) override;
  void CurrentJewelOnHit();  // makes room
};
