#pragma once

#include <optional>

#include "engine/draw/Painter.h"
#include "engine/motion/Tintable.h"
#include "engine/scene/Component.h"

namespace engine {

class Brush;

// From back to front. Lit cells (Cage) shine above the dark mask (Effect).
enum class SortingLayer { Default, GameBoard, Ghost, Effect, Cage, UILayer };

// A component that can be seen. Without a window it only keeps its values.
// Sorted by layer, then order, then depth (nearer is smaller z), then age.
class Visual : public Component, public Tintable {
 public:
  Color color;
  bool grey = false;      // switched off
  bool additive = false;  // light
  SortingLayer layer = SortingLayer::Default;
  int order = 0;

  virtual void Draw(Brush& brush) const = 0;  // in its object's own units

  // Elements of a canvas lie in the order of the tree, at the layer and order of their canvas.
  virtual bool OnCanvas() const { return false; }

  Color GetColor() const override { return color; }
  void SetColor(Color value) override { color = value; }
};

// Draws all below an object as one thing: nothing from outside comes between. Its parts keep their layers and
// orders among themselves. Elements of a canvas go to the innermost canvas, all others to the innermost
// sorting group.
struct DrawGroup {
  SortingLayer layer = SortingLayer::Default;
  int order = 0;
  bool canvas = false;
};

// What an object hands down to its children when it is drawn.
struct DrawScope {
  Affine place;  // from the object's units to pixels
  Color tint;
  Vec2 stretch{1, 1};  // by its clips, for a while
  float glow = 0;      // how much of it is drawn once more as light
  bool grey = false;
  std::optional<Rect> clip{};        // in pixels
  std::optional<DrawGroup> group{};  // begins here

  void Clip(const Rect& area);  // in the object's units, upright
};

// A component that changes how its object and all below it are drawn: a mask, a fading group, a canvas.
class Surrounding : public Component {
 public:
  virtual void Enter(DrawScope& scope) const = 0;
};

// For an object and everything below it, hidden ones included.
void SetSorting(SceneObject& root, SortingLayer layer);
void SetSorting(SceneObject& root, SortingLayer layer, int order);
void RaiseSorting(SceneObject& root, int by);

}  // namespace engine
