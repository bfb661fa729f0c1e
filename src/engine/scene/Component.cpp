#include "engine/scene/Component.h"

#include <algorithm>

#include "engine/World.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Objects.h"
#include "engine/scene/Sequences.h"

namespace engine {
namespace {

Steps CallLater(double seconds, std::function<void()> action) {
  co_await Seconds(seconds);
  action();
}

// A period shorter than a frame catches up: the action is called as often as time asks for.
Steps CallRepeatedly(double period, std::function<void()> action) {
  double due = clock().Now() + period;
  for (;;) {
    co_await Seconds(std::max(0.0, due - clock().Now()));
    do {
      action();
      due += std::max(period, Clock::kTolerance);
    } while (due <= clock().Now() + Clock::kTolerance);
  }
}

}  // namespace

SceneObject& Component::Object() const {
  if (!_object) ThrowGone(typeid(*this));
  return *_object;
}

bool Component::IsLeaving() const { return _leaving || !_object; }

void Component::SetEnabled(bool on) {
  _enabled = on;
  if (_object) objects().Reconcile(*this);
}

void Component::Remove() { objects().Mark(*this); }

Running Component::Start(Steps steps, std::string_view name, std::source_location where) {
  return sequences().Start(std::move(steps), *this, name, where);
}

Running Component::After(double seconds, std::function<void()> action, std::string_view name,
                         std::source_location where) {
  return Start(CallLater(seconds, std::move(action)), name, where);
}

Running Component::Every(double period, std::function<void()> action, std::string_view name,
                         std::source_location where) {
  return Start(CallRepeatedly(period, std::move(action)), name, where);
}

void Component::Stop(const Running& sequence) {
  if (sequence) sequences().Stop(*sequence);
}

void Component::Stop(std::string_view name) { sequences().Stop(*this, name); }

void Component::StopAll() { sequences().StopAll(*this); }

}  // namespace engine
