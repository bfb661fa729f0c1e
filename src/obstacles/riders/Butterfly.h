#pragma once

#include <string_view>

#include "engine/Engine.h"

// Rides on a piece and flies off to hit another one when that is cleared.
class Butterfly : public Component {
 public:
  virtual void OnHit();
  virtual void SetColor(std::string_view color);
};
