#pragma once

#include <string_view>

#include "engine/Engine.h"

// Rides on a piece and counts down with every move. At the end the level is lost.
class Bomb : public Component {
 public:
  int count_down = 0;  // moves gone by; 7: it has exploded

  void CountDown();
  void OnHit();
  void SetColor(std::string_view color);
};
