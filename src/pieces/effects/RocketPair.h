#pragma once

#include <string_view>

#include "engine/Engine.h"
#include "engine/draw/Visual.h"

namespace effects {
class Trail;
}

// A rocket goes out just behind the board.
class BurnsOut : public engine::Surrounding {
 public:
  float end = 0;  // cells from where it starts to the end of the board

  void Enter(engine::DrawScope& scope) const override;
};

// The two rockets of a line, and the band that they leave in its colour. They fly along their own x axis.
class RocketPair : public Component {
 public:
  Ref<BurnsOut> back, ahead;
  Ref<effects::Trail> glow, core;

  // Cells to both ends of the board.
  void Begin(float before, float after, std::string_view color);
};
