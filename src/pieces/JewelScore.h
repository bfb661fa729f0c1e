#pragma once

#include <string_view>

#include "engine/Engine.h"

namespace engine {
class WorldText;
}

// The points that a cleared piece brings, in its colour.
class JewelScore : public Component {
 public:
  Look<engine::WorldText> number;

  void setScore(int score, std::string_view color);  // shows it
};
