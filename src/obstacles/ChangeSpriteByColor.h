#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/Engine.h"

namespace engine {
class Sprite;
}

// An effect that comes in the colours of the jewels.
class ChangeSpriteByColor : public Component {
 public:
  Look<engine::Sprite> Render;
  std::vector<std::string> sprites;  // red, green, blue, pink, yellow

  void ChangeSprite(std::string_view colour);
  void ResetSprite();
};
