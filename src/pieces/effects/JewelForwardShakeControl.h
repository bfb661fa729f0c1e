#pragma once

#include <array>
#include <string_view>

#include "engine/Engine.h"

namespace engine {
class Sprite;
}

// Two specials rise and circle each other before they go off together.
class JewelForwardShakeControl : public Component {
 public:
  std::array<Look<engine::Sprite>, 2> specials;

  struct Special {
    int PowerUp;
    std::string_view color;
    bool Horizontal;
  };
  void Init(const Special& first, const Special& second);  // the lower or left one first
};
