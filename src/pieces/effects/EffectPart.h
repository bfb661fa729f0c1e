#pragma once

#include <vector>

#include "engine/Engine.h"
#include "engine/motion/Animator.h"

// A part of an effect, such as the ring around a blast. It moves with the clip of the effect above it, during
// its share of that clip, and costs nothing until somebody draws.
class EffectPart : public Component, private engine::Posing {
 public:
  float from = 0, to = 1;  // unseen before and after
  std::vector<engine::Motion> motion;

 protected:
  void Created() override;
  void Destroyed() override;

 private:
  void PoseFor(engine::Pose& pose) const override;

  Look<Animator> _effect;
};
