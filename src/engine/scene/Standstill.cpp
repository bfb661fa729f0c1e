/*
 * Lets one object and what lies below it go on while all else stands, by setting a copy of the
 * clock aside and putting it back once that object is gone.
 */
#include "engine/scene/Standstill.h"

#include <utility>

#include "engine/World.h"
#include "engine/device/Input.h"
#include "engine/scene/SceneObject.h"

namespace engine {

void Standstill::Begin(SceneObject& alive) {
  _alive = alive;
  // A second Begin only changes which object lives; the clock first set aside stays.
  if (_stopped) return;
  _stopped = clock();
  clock().SetScale(1);
  input().ForgetHand();  // it aimed at what stands now
}

void Standstill::Follow(Clock& clock) {
  if (!_stopped || _alive) return;
  clock = *std::exchange(_stopped, std::nullopt);
  input().ForgetHand();
}

void Standstill::SwapClocks(Clock& clock) {
  if (_stopped) std::swap(clock, *_stopped);
}

double Standstill::MissedBy(const SceneObject& object) const {
  return Holds(&object) ? clock().Unscaled() - _stopped->Unscaled() : 0;
}

bool Standstill::IsAlive(const SceneObject* object) const {
  while (object && object != _alive.get()) object = object->Parent();
  return object;
}

}  // namespace engine
