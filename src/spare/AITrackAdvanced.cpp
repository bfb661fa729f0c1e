/*
 * Flies an object after a picture by keeping a velocity, moveVx and moveVy, from frame to frame.
 * Update turns the object along that velocity, moves the picture towards the mouse, lets Steer
 * change the velocity by the picture's new place, and only then moves the object. Without a target
 * nothing moves.
 */
#include "spare/AITrackAdvanced.h"

#include <cmath>
#include <numbers>

#include "engine/World.h"
#include "engine/base/Random.h"
#include "engine/device/Input.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Clock.h"

using engine::Vec2;
using engine::Vec3;

namespace {

// What leaves the screen comes in on the other side.
Vec3 Wrapped(Vec3 place) {
  const engine::Rect view = engine::Camera::main->View();
  // The length is added or taken off once: in a view from -5 with length 10, 5.5 becomes -4.5, and
  // 5 itself becomes -5.
  const auto wrap = [](float at, float from, float length) {
    return at < from ? at + length : at >= from + length ? at - length : at;
  };
  return {wrap(place.x, view.x, view.width), wrap(place.y, view.y, view.height), place.z};
}

}  // namespace

void AITrackAdvanced::Update() {
  if (!target) return;
  Object().SetRotation(std::atan2(moveVy, moveVx) * 180 / std::numbers::pi_v<float>);
  MoveTarget();
  Steer();
  const float seconds = engine::clock().Delta();
  Object().SetPosition(Wrapped(Object().Position() + Vec3{moveVx * seconds, moveVy * seconds}));
}

void AITrackAdvanced::MoveTarget() {
  SceneObject& picture = target->Object();
  const Vec3 mouse = engine::Camera::main->ScreenToWorld(engine::input().GetMouse().position);
  const Vec2 way = (mouse - picture.Position()).xy();
  const float step = target_moveSpeed * engine::clock().Delta(), length = Length(way);
  // Within one step of the mouse the picture rests, so it doesn't swing past it.
  if (length > step) picture.SetPosition(Wrapped(picture.Position() + way * (step / length)));
}

void AITrackAdvanced::Steer() {
  const Vec2 way = (target->Object().Position() - Object().Position()).xy();
  const float distance = Length(way);
  const bool near = distance < MIN_TrackingDis;
  // At distance 0 there is no direction, and the division would fail.
  if (near && distance > 0) {
    moveVx += way.x * MIN_trackingRate / distance;
    moveVy += way.y * MIN_trackingRate / distance;
  }
  engine::Random& random = engine::random().show;
  if (random.Range(1, 10) == 1) {  // it isn't perfect
    moveVx += static_cast<float>(near ? random.Range(-1, 1) : random.Range(-2, 2));
    moveVy += static_cast<float>(near ? random.Range(-1, 1) : random.Range(-2, 2));
  }
  // Both parts shrink alike, so the direction stays: a speed of 10 falls to 7.5.
  if (std::hypot(moveVx, moveVy) > MAX_trackingVel) {
    moveVx *= 0.75f;
    moveVy *= 0.75f;
  }
}
