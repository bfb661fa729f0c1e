#include "core/ControlKit.h"

#include <cmath>

#include "engine/World.h"
#include "engine/base/Errors.h"
#include "engine/device/Input.h"
#include "engine/device/Screen.h"
#include "engine/scene/Clock.h"

using engine::Touch;
using engine::TouchPhase;

namespace {

Actions DirectionOf(engine::Vec2 way) {
  if (std::abs(way.x) > std::abs(way.y)) return way.x > 0 ? Actions::Right : Actions::Left;
  return way.y > 0 ? Actions::Up : Actions::Down;
}

}  // namespace

void ControlKit::Created() {
  current = this;
  FollowScreen();
}

// A careful drag means the same in a small window as in a large one.
void ControlKit::FollowScreen() {
  const float width = engine::screen().width;
  MinimumSwipeDistance = width / 25;
  MinimumVelocity = 200 * width / engine::Screen::kReference.x;
}

void ControlKit::Update() {
  if (engine::input().BackPressed()) Report(Actions::Escape);
  const auto& touches = engine::input().Touches();
  if (touches.size() != 1) return;
  const Touch touch = touches.front();
  if (touch.phase == TouchPhase::Began) Press(touch);
  if (touch.finger != _finger) return;
  if (touch.phase == TouchPhase::Moved) Move(touch);
  if (touch.phase == TouchPhase::Ended) Release(touch);
}

void ControlKit::Press(const Touch& touch) {
  FollowScreen();
  TouchPosition = touch.position;
  _pressedAt = engine::clock().Now();
  _finger = touch.finger;
  _isDone = _isDone && touch.isSecond;
  if (!touch.onlyDrags) Report(Actions::Touch);
}

void ControlKit::Move(const Touch& touch) {
  const engine::Vec2 way = touch.position - TouchPosition;
  const float distance = Length(way);
  const auto seconds = static_cast<float>(engine::clock().Now() - _pressedAt);
  const bool isBrisk = touch.finger == kMouse || distance > MinimumVelocity * seconds;
  if (distance <= MinimumSwipeDistance || !isBrisk) return;
  _finger = kNone;
  _lastTap = -1;
  Report(DirectionOf(way));
}

void ControlKit::Release(const Touch& touch) {
  const double now = engine::clock().Now();
  _finger = kNone;
  if (touch.onlyDrags || _isDone) return;
  if (Length(touch.position - TouchPosition) > MinimumSwipeDistance) return;  // too slow for a swipe
  const bool second = _lastTap > now - DoubleTapDelay;
  _lastTap = second ? -1 : now;
  Report(second ? Actions::DoubleTap : Actions::Tap);
}

void ControlKit::EndGesture() {
  _finger = kNone;
  _isDone = true;
}

void ControlKit::Report(Actions action) {
  if (OnSwipe) engine::Guarded(Object().Name(), "OnSwipe", [&] { OnSwipe(action); });
}
