#pragma once

#include <string_view>

#include "board/Cell.h"
#include "engine/Engine.h"

namespace engine {
class Sprite;
}

// Matches like a jewel of its colour. When it is cleared it flies off and hits what the level needs most.
class Butterfly : public Component {
 public:
  Look<engine::Sprite> spriteRenderer;

  virtual void OnHit();
  virtual void SetColor(std::string_view color);
};

// A butterfly or a dart rises from that cell and seeks a target. One without a template strikes unseen.
void SendFlyer(Cell from, std::string_view color, bool isDarts);
