#pragma once

#include <string>

#include "engine/Engine.h"

// Names the objective towards which an obstacle or a piece counts.
class ObstacleCollect : public Component {
 public:
  std::string ObstacleName;
};
