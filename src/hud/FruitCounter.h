#pragma once

#include <string>

#include "engine/Engine.h"

// An objective in the top bar, and how much of it is left.
class FruitCounter : public Component {
 public:
  std::string ObstacleName;
};
