#pragma once

#include <string>
#include <vector>

#include "core/bus/Value.h"

// A floor of the snail race: its levels, and which places of the whole race they are.
struct SnailRacingFloorInfo {
  int floorIndex = 0;
  int minCount = 0;  // levels of the floors below
  int maxCount = 0;  // and with its own
  std::vector<int> Levels;
  std::string Award;

  // The row holds id, levels ("1901:1902") and award.
  SnailRacingFloorInfo(const Row& row, int levelsBelow);
};
