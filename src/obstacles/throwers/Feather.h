#pragma once

#include <string_view>

#include "engine/Engine.h"

// Rides on a piece and drifts to another one after each move.
class Feather : public Component {
 public:
  void OnHit(int hp);
  Steps OnMove();
  void UpdateColor(std::string_view color);
};
