#pragma once

#include <string_view>

#include "engine/Engine.h"

// An effect that comes in the colours of the jewels.
class ChangeSpriteByColor : public Component {
 public:
  void ChangeSprite(std::string_view colour);
  void ResetSprite();
};
