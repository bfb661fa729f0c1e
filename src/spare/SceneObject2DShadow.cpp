/*
 * Keeps HeightZ, which the shadow manager turns into the shadow's offset, and animates it. The
 * shadow is asked for on activation, moved in LateUpdate and given up on deactivation. The moves
 * only change HeightZ; LateUpdate passes it on.
 */
#include "spare/SceneObject2DShadow.h"

#include <algorithm>
#include <cmath>

#include "engine/World.h"
#include "engine/scene/Clock.h"
#include "spare/SceneObject2DShadowManager.h"

namespace GameEngine {
namespace {

// Clears the flag in its destructor, so it is cleared even if the steps are destroyed halfway.
struct Moving {
  bool& flag;
  explicit Moving(bool& f) : flag(f) { flag = true; }
  ~Moving() { flag = false; }
};

}  // namespace

void SceneObject2DShadow::Activated() {
  SceneObject2DShadowManager::Instance()->AddShadow(Object(), IsFollowUp);
  if (ObjectHeight != 0) HeightZ = ObjectHeight;
}

void SceneObject2DShadow::LateUpdate() {
  SceneObject2DShadowManager::Instance()->UpdateTransform(Object(), HeightZ, IsFollowUp);
}

void SceneObject2DShadow::Deactivated() { SceneObject2DShadowManager::Instance()->DelShadow(Object()); }

Steps SceneObject2DShadow::ShadowCloseToObject(double duration) {
  // The root makes it fast at first: after a quarter of the time half of the way is done.
  return MoveTo(0, duration, [](double share) { return std::sqrt(share); });
}

Steps SceneObject2DShadow::ShadowFarFromObject(double duration, float toscale) {
  return MoveTo(toscale, duration, [](double share) { return share; });
}

Steps SceneObject2DShadow::MoveTo(float to, double duration, double (*curve)(double)) {
  // A move asked for during another ends at once and leaves HeightZ alone.
  if (duration <= 0 || _isMoving) co_return;
  const Moving moving(_isMoving);
  const double start = engine::clock().Now();
  const float from = HeightZ;
  for (double share = 0; share < 1; co_await NextFrame()) {
    share = (engine::clock().Now() - start) / duration;
    // A late frame can bring share above 1; the cap lets the last step end at the target and not
    // beyond it.
    HeightZ = engine::Lerp(from, to, static_cast<float>(curve(std::min(share, 1.0))));
  }
}

}  // namespace GameEngine
