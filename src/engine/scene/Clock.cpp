#include "engine/scene/Clock.h"

namespace engine {
namespace {

// A frame in whole parts of a power of two. Its sums are exact for days, so a wait takes as many frames
// whenever it begins.
constexpr double kParts = 1LL << 34;
constexpr double kExactFrame = static_cast<double>(static_cast<long long>(Clock::kFrame * kParts)) / kParts;

}  // namespace

void Clock::Advance() {
  ++_frame;
  _now += kExactFrame * _scale;
  _unscaled += kExactFrame;
  _physicsDue += kFrame * _scale;
}

bool Clock::TakePhysicsStep() {
  if (_physicsDue < kPhysicsStep - kTolerance) return false;
  _physicsDue -= kPhysicsStep;
  ++_physicsStep;
  return true;
}

}  // namespace engine
