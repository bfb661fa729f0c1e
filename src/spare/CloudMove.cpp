/*
 * Drifts along the object's own local rotation, but checks the range against its world position.
 */
#include "spare/CloudMove.h"

#include <cmath>
#include <numbers>

#include "engine/World.h"
#include "engine/scene/Clock.h"

void CloudMove::Update() {
  const float way = speed * engine::clock().Delta();
  const float turn = Object().LocalRotation() * std::numbers::pi_v<float> / 180;
  Object().SetLocalPosition(Object().LocalPosition() +
                            engine::Vec3(way * std::cos(turn), way * std::sin(turn)));
  engine::Vec3 place = Object().Position();
  const bool left = speed < 0 && place.x < -range;
  const bool right = speed > 0 && place.x > range;
  if (!left && !right) return;
  // From 10.2 it goes to -10.2. The sign of speed in the tests above keeps it from jumping
  // straight back.
  place.x = -place.x;
  Object().SetPosition(place);
}
