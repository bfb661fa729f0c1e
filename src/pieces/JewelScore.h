#pragma once

#include <string_view>

#include "engine/Engine.h"

// The points that a cleared piece brings, in its colour.
class JewelScore : public Component {
 public:
  void setScore(int score, std::string_view color);
};
