#pragma once

#include <string_view>

#include "engine/Engine.h"

// The glow on a piece that a hint points at.
class JewelMagicTipsControl : public Component {
 public:
  void SetJewelTipsBg(std::string_view tipsName, int PowerUp, bool Horizontal);
};
