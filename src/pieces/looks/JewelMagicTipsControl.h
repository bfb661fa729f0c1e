#pragma once

#include <string_view>

#include "engine/Engine.h"

namespace engine {
class Sprite;
}

// The glow on a piece that a hint points at.
class JewelMagicTipsControl : public Component {
 public:
  Look<engine::Sprite> Glow;  // around it
  Look<engine::Sprite> Icon;  // over it

  void SetJewelTipsBg(std::string_view tipsName, int PowerUp, bool Horizontal);
};
