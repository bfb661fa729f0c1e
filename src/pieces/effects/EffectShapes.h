#pragma once

#include "engine/draw/Sprite.h"

// What effects draw. A blast changes its size in every frame and must not cost more for it.
namespace effects {

// A picture that is drawn once, at its own size, and stretched from there.
class Elastic : public engine::Sprite {
 public:
  float finest = 256;  // pixels along its longer side: what is larger moves too fast to be missed

  void Draw(engine::Brush& brush) const override;
};

// A ring as wide as its size. Only the ring itself is painted, not the square around it.
class Shockwave : public engine::Sprite {
 public:
  float thickness = 0.25f;  // of its radius

  void Draw(engine::Brush& brush) const override;
};

// The band that a line leaves, as far as the board goes. Its ends are soft.
class Trail : public engine::Sprite {
 public:
  float before = 0, after = 0;  // cells from its place to the ends of the board

  void Draw(engine::Brush& brush) const override;
};

// Crackles from its place to one unit left of it, in a colour of the rainbow.
class Lightning : public engine::Visual {
 public:
  void Draw(engine::Brush& brush) const override;
};

// Its colour over all of the board.
class Veil : public engine::Visual {
 public:
  void Draw(engine::Brush& brush) const override;
};

}  // namespace effects
