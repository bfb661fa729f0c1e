/*
 * Scales the object by its size at creation plus _grown from the pulse minus _shrunk from the
 * bounces, so both can run at once without losing that size.
 */
#include "core/widgets/Button.h"

#include <cmath>

void Button::Created() { _defaultSize = Object().LocalScale(); }

void Button::Update() {
  // After Pulse ends, one more pass sets _frameNo to 0 and restores the size.
  if (!Pulse && _frameNo == 0) return;
  constexpr float kFramesOfAPulse = 60;
  _frameNo = Pulse ? _frameNo + PulseSpeed : 0;
  // The angle stays below 3, short of pi, so the sine does not turn negative; a PulseScale of 10
  // gives at most 0.1.
  _grown = std::sin(std::fmod(_frameNo, kFramesOfAPulse) / 20) / PulseScale;
  Show();
}

void Button::Deactivated() {
  if (_shrunk == 0) return;
  _shrunk = 0;
  Show();
}

void Button::ShowClickEffect2() { Start(Bounce()); }

Steps Button::Bounce() {
  constexpr int kFrames = 8;
  constexpr float kStep = 0.02f;
  for (int i = 0; i < 2 * kFrames; ++i) {
    co_await NextFrame();
    _shrunk += i < kFrames ? kStep : -kStep;
    Show();
  }
}

void Button::Show() {
  const float by = _grown - _shrunk;
  Object().SetLocalScale({_defaultSize.x + by, _defaultSize.y + by, _defaultSize.z});
}
