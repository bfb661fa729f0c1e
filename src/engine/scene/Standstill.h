#pragma once

#include <optional>

#include "engine/scene/Clock.h"
#include "engine/scene/Ref.h"

namespace engine {

class Component;
class SceneObject;

// As long as one object is there, it alone lives, with what lies on it: all else stands still, and then goes
// on as if no time had passed. For a question that may come at any moment.
class Standstill {
 public:
  void Begin(SceneObject& alive);
  void Follow(Clock& clock);      // called by the frame: ends it once its object is gone
  void SwapClocks(Clock& clock);  // and back, around what also those that stand hear at once

  bool Lasts() const { return _stopped.has_value(); }
  bool Holds(const SceneObject* object) const { return _stopped && !IsAlive(object); }
  double MissedBy(const SceneObject& object) const;  // seconds; for what is drawn by the time

 private:
  bool IsAlive(const SceneObject* object) const;

  Ref<SceneObject> _alive;
  std::optional<Clock> _stopped;  // the clock of all that stands
};

}  // namespace engine
