#include "core/effects/ShakeByTween.h"
#include "play/GameManager.h"

void GameManager::ShakeByTweenEffect(float duration, int num) {
  ShakeByTweenEffect3(duration, num, 0.2f, 0.2f);
}

// Once in a while only, however much goes off. What goes off in one frame shakes together.
void GameManager::ShakeByTweenEffect3(float duration, int num, float x, float y) {
  if (shakeWaitTime > shakeWaitTimeMax) shakeWaitTime = 0;
  if (shakeWaitTime != 0 || shakeOrbWaitTimeBoo) return;
  ShakeScreen->ShakeScccreen(duration, num, x, y);
}

void GameManager::ShakeByTweenEffect2(float duration, int num, float x, float y, float duration2, int num2,
                                      float x2, float y2) {
  shakeOrbWaitTimeBoo = true;
  ShakeScreen->ShakeScccreen2(duration, num, x, y, duration2, num2, x2, y2);
}
