#pragma once

#include "engine/Engine.h"

// The batteries of a windmill, which lie below its object. A stencil shows only what is in one half of the
// case; until one is set, all of them are seen.
class BigWindmillBattery : public Component {
 public:
  static constexpr int kUpper = 4, kLower = 3;  // the stencils of the case

  // --- Neither the game nor a tool calls these ---
  void Set(int row);  // 1: the upper half, 2: the lower
  void SetStencil(int stencil);
};
