#include "engine/scene/Standstill.h"

#include <utility>

#include "engine/World.h"
#include "engine/device/Input.h"
#include "engine/scene/SceneObject.h"

namespace engine {

void Standstill::Begin(SceneObject& alive) {
  _alive = alive;
  if (_stopped) return;
  _stopped = clock();
  clock().SetScale(1);
  input().ForgetHand();  // it aimed at what stands now
}

void Standstill::Follow(Clock& clock) {
  if (!_stopped) return;
  if (!_alive) {
    clock = *std::exchange(_stopped, std::nullopt);
    input().ForgetHand();
  } else if (clock.Scale() != 1) {  // an advert came from outside: that stops the game, not the question
    _stopped->SetScale(clock.Scale());
    clock.SetScale(1);
  }
}

double Standstill::MissedBy(const SceneObject& object) const {
  return Holds(&object) ? clock().Unscaled() - _stopped->Unscaled() : 0;
}

bool Standstill::IsAlive(const SceneObject* object) const {
  while (object && object != _alive.get()) object = object->Parent();
  return object;
}

}  // namespace engine
