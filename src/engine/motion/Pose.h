#pragma once

#include "engine/base/Math.h"

namespace engine {

// How an object is drawn apart from where it stands. Clips and shakes change this; no rule reads it, and
// it costs nothing while nobody draws.
struct Pose {
  Vec2 offset{};
  Vec2 scale{1, 1};
  float turn = 0;  // degrees
  Color tint{};    // for the object and all below it
  float glow = 0;  // how much of the picture is drawn once more as light, from 0 to 1
};

// Who poses an object: asked each time it is drawn.
class Posing {
 public:
  virtual void PoseFor(Pose& pose) const = 0;

 protected:
  ~Posing() = default;
};

}  // namespace engine
