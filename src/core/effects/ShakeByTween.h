#pragma once

#include <cmath>

#include "engine/Engine.h"
#include "engine/motion/Tween.h"

// Shakes what the camera sees. The camera itself stands still, so whoever asks for a place gets the right
// one.
class ShakeByTween : public Component {
 public:
  void ShakeScccreen(float duration, int num, float x, float y) { Shake(duration, num, x, y); }
  // Twice in a row.
  void ShakeScccreen2(float duration, int num, float x, float y, float duration2, int num2, float x2,
                      float y2) {
    Shake(duration, num, x, y).Then(Shake(duration2, num2, x2, y2));
  }

 private:
  engine::Tween Shake(float duration, int num, float x, float y) {
    const float randomness = std::abs(Object().LocalPosition().z);  // degrees
    return engine::Tween::Shake(*this, {x, y}, duration, {.count = num, .randomness = randomness});
  }
};
