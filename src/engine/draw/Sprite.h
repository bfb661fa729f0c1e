#pragma once

#include <string>

#include "engine/draw/Brush.h"
#include "engine/draw/Visual.h"

namespace engine {

// A picture on an object. A cell's picture is 128 units wide and one cell large in the scene.
class Sprite : public Visual, public Fillable {
 public:
  static constexpr float kUnit = 1.f / 128;

  std::string picture;  // its path below assets/sprites, such as "jewels/orb"; empty: nothing is drawn
  Vec2 size;            // {0, 0}: the size of the picture itself
  bool mirrored = false;
  float filled = 1;
  FillFrom fillFrom = FillFrom::Left;

  void Draw(Brush& brush) const override;
  float GetFill() const override { return filled; }
  void SetFill(float share) override { filled = share; }
};

}  // namespace engine
