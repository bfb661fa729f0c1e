#pragma once

#include <string_view>
#include <vector>

#include "engine/Engine.h"

namespace engine {
class Sprite;
class Visual;
}  // namespace engine

// A bomb shakes before it goes off, and bursts, in its colour.
class JewelBombForwardShakeControl : public Component {
 public:
  Look<engine::Sprite> jewel;
  std::vector<Ref<engine::Visual>> colored;

  void Init(std::string_view color, bool isBig = false);
};
