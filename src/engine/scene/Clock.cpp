#include "engine/scene/Clock.h"

namespace engine {

void Clock::Advance() {
  ++_frame;
  _now += kFrame * _scale;
  _unscaled += kFrame;
  _physicsDue += kFrame * _scale;
}

bool Clock::TakePhysicsStep() {
  if (_physicsDue < kPhysicsStep - kTolerance) return false;
  _physicsDue -= kPhysicsStep;
  ++_physicsStep;
  return true;
}

}  // namespace engine
