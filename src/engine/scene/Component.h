#pragma once

#include <functional>
#include <source_location>
#include <string>
#include <string_view>

#include "engine/scene/Ref.h"
#include "engine/scene/Steps.h"

namespace engine {

class SceneObject;

// A behaviour that belongs to a scene object. Derive from it, override what you need.
class Component : public Referable {
 public:
  SceneObject& Object() const;  // throws once the component has been removed
  bool IsLeaving() const;       // marked for removal, or removed already
  bool Enabled() const { return _enabled; }
  void SetEnabled(bool on);  // off: no updates; its running steps go on
  bool IsActive() const { return _activated; }
  bool HasStarted() const { return _started; }
  unsigned long ShownAt() const { return _shownAt; }  // larger for what was activated later
  void Remove();                                      // at the end of the frame; the object stays

  // Another component of the same object.
  template <class T>
  Ref<T> Get() const;

  // Runs at once up to its first wait. On an inactive object it does nothing.
  Running Start(Steps steps, std::string_view name = {},
                std::source_location where = std::source_location::current());
  Running After(double seconds, std::function<void()> action, std::string_view name = {},
                std::source_location where = std::source_location::current());
  Running Every(double period, std::function<void()> action, std::string_view name = {},
                std::source_location where = std::source_location::current());
  void Stop(const Running& sequence);
  void Stop(std::string_view name);
  void StopAll();  // those running now

 protected:
  virtual void Created() {}    // once, when the object is first active in the scene
  virtual void Activated() {}  // each time object and switch are both on
  virtual void Started() {}    // once, before the first update, when the creator has finished
  virtual void Update() {}
  virtual void LateUpdate() {}
  virtual void Deactivated() {}  // each time either goes off, and before Destroyed
  virtual void Destroyed() {}

  virtual void Attached() {}  // for the layer itself: right when it is added, hidden or not

  virtual void Paused() {}  // the window was minimised
  virtual void Resumed() {}
  virtual void Quitting() {}

  // For base classes that do their own part at these moments, whatever the component itself overrides.
  // It comes just before the callback of that name.
  enum class Moment { Created, Activated, Started, Deactivated, Destroyed };
  virtual void Reached(Moment moment) {}

 private:
  friend class SceneObject;
  friend class Objects;
  friend class Sequences;
  friend class Sequence;
  friend class Keep;
  friend class World;

  SceneObject* _object = nullptr;
  unsigned long _order = 0;    // of creation
  unsigned long _shownAt = 0;  // order of activation
  unsigned _keeps = 0;         // step sequences that still use the memory
  unsigned _sequences = 0;     // running ones
  bool _enabled = true;
  bool _created = false;
  bool _activated = false;
  bool _started = false;
  bool _awaitsStart = false;
  bool _leaving = false;
  bool _updates = false;  // what the class overrides
  bool _lateUpdates = false;
  bool _listed = false;  // stands in the lists of updates
  bool _lateListed = false;
};

}  // namespace engine

#include "engine/scene/SceneObject.h"  // IWYU pragma: export
