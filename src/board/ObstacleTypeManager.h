#pragma once

#include <string_view>

#include "engine/scene/Ref.h"

class Crate;

// What the rules know of obstacles by their objective's name or their cell code.
class ObstacleTypeManager {
 public:
  static bool IsBlockCanHit(std::string_view obstacleName);  // flyers may seek such blocks
  static bool IsNotHit(std::string_view obstacleName);       // TRUE where it may be hit
  static bool IsIceObstacle(std::string_view obstacleName);  // lies over or under pieces
  static bool IsUnbreakable(int id);
  static bool IsBoxBlock(const engine::Ref<Crate>& crate,
                         std::string_view obstacleName);  // it counts for that
};
