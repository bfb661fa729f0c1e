#pragma once

#include <string>

#include "engine/Engine.h"

// The weather of a cloud: what it does for as long as it is dark, and what is left when it has gone.
class CloudObstacle : public Component {
 public:
  std::string effectBreakTemplate, effectIdleTemplate;
  Ref<SceneObject> activeBreakEffect, activeIdleEffect;

  void PlayBreakEffect();
  void PlayIdleEffect();  // one at a time
  void StopIdleEffect();
};

// A bolt that strikes to the left or to the right.
class CloudAnimator : public Component {
 public:
  Look<Animator> animator;

  void PlayRandomLightningAnimation();

 protected:
  void Activated() override { PlayRandomLightningAnimation(); }
};
