#pragma once

#include <string_view>

#include "engine/Engine.h"

// A bomb shakes before it goes off, and bursts, in its colour.
class JewelBombForwardShakeControl : public Component {
 public:
  void Init(std::string_view color);
};
