#include "pieces/effects/EffectPart.h"

void EffectPart::Created() {
  _effect = Object().GetInParents<Animator>();
  Object().posing = this;
}

void EffectPart::Destroyed() { Object().posing = nullptr; }

void EffectPart::PoseFor(engine::Pose& pose) const {
  const float share = (_effect->Progress() - from) / (to - from);
  if (share < 0 || share > 1) {
    pose.tint.a = 0;
    return;
  }
  for (const engine::Motion& each : motion) each.shape(pose, share, each.amount);
}
