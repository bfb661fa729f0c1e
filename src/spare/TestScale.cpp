/*
 * Uses change as a trigger that is cleared by the update that acts on it.
 */
#include "spare/TestScale.h"

void TestScale::Update() {
  if (!change) return;
  change = false;
  const float now = Object().LocalScale().x;
  // From scale 0.5 to 2 the position grows fourfold; at scale 0 it stays.
  const float by = now != 0 ? scale / now : 1;
  const engine::Vec3 place = Object().Position();
  Object().SetPosition({place.x * by, place.y * by, 0});
  Object().SetLocalScale({scale, scale, 0});
}
