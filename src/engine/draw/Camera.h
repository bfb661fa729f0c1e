#pragma once

#include "engine/scene/Component.h"

namespace engine {

// What the player sees of the scene: an upright window around its object's place.
class Camera : public Component {
 public:
  static inline Current<Camera> main;  // the newest that is active

  float size = 5;  // half the height it sees, in cells of the board
  Color background = Color::Rgb(0x1b1145);

  float Aspect() const;  // the picture's width for one of its height, whatever the window
  Rect View() const;     // what it sees of the scene

  // Screen points are pixels, viewport points run from {0, 0} to {1, 1}; both start at the lower left.
  Vec2 WorldToScreen(Vec3 point) const { return ToPixels().Apply(point).xy(); }
  Vec3 ScreenToWorld(Vec2 pixel) const { return ToPixels().Undo(pixel); }
  Vec2 WorldToViewport(Vec3 point) const;
  Vec3 ViewportToWorld(Vec2 point) const;
  Affine ToPixels() const;

 protected:
  void Activated() override { main = this; }
};

}  // namespace engine
