#pragma once

#include "engine/base/Math.h"

namespace engine {

// What letters are finished with. Many texts share one. Its lengths suit letters of any size.
struct TextMaterial {
  bool outline = false;
  float outlineWidth = 0;
  Color outlineColor;
  bool shadow = false;
  Color shadowColor;
  Vec2 shadowOffset;
  float shadowSoftness = 0;

  static constexpr float kLength = 0.14f;  // of the letters' size, for a length of 1
};

}  // namespace engine
