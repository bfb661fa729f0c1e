#pragma once

#include <string_view>

#include "engine/Engine.h"

// Two specials shake side by side before they go off together.
class JewelForwardShakeControl : public Component {
 public:
  struct Special {
    int PowerUp;
    std::string_view color;
    bool Horizontal;
  };
  void Init(const Special& first, const Special& second);  // the lower or left one first
};
