#pragma once

#include "engine/draw/Visual.h"

namespace engine {

// Draws its object and all below it as one thing, so that nothing from outside comes between its parts.
class SortingGroup : public Surrounding {
 public:
  SortingLayer layer = SortingLayer::Default;
  int order = 0;

  void Enter(DrawScope& scope) const override { scope.group = {.layer = layer, .order = order}; }
};

// Shows only what lies inside: rows of a list, an obstacle that dives behind the board's edge.
class ClipArea : public Surrounding {
 public:
  Rect area{-0.5f, -0.5f, 1, 1};  // in its object's units, upright

  void Enter(DrawScope& scope) const override { scope.Clip(area); }
};

// What has faded away below it is still drawn, though nobody sees it: it will come up at once. Stands behind
// the component that fades.
class StaysReady : public Surrounding {
 public:
  void Enter(DrawScope& scope) const override {
    if (scope.tint.a > 0) return;
    scope.tint.a = 1;
    scope.clip = Rect{};
  }
};

}  // namespace engine
