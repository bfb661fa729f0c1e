#include "core/bus/EventSystem.h"

#include <algorithm>
#include <utility>

#include "core/bus/EventSystemMan.h"
#include "engine/World.h"
#include "engine/base/Errors.h"
#include "engine/scene/Clock.h"

namespace QVTripleEngine {
namespace {

using engine::Ref;

Value Unwrap(Value::List values) {
  if (values.size() == 1) return std::move(values.front());
  return values;
}

}  // namespace

void EventSystem::PushEvent(std::string_view id, Value::List values) {
  if (EVENT_DEFINE* define = Instance()->Find(id)) {
    Instance()->_quick.push_back({define, Unwrap(std::move(values)), engine::clock().Frame()});
  }
}

void EventSystem::PushSynchronizationEvent(std::string_view id, Value::List values) {
  EVENT_DEFINE* define = Instance()->Find(id);
  if (!define) return;
  const Value value = Unwrap(std::move(values));
  for (const Ref<EventListener>& listener : std::vector(define->listeners)) {
    if (listener) listener->EventProcess(define->idEvent, value);
  }
}

void EventSystem::PushDelayEvent(std::string_view id, Value value) {
  EventSystem& events = *Instance();
  EVENT_DEFINE* define = events.Find(id);
  const auto waits = [define](const Event& event) { return event.define == define; };
  if (!define || std::ranges::any_of(events._delayed, waits)) return;
  events._delayed.push_back({define, std::move(value), engine::clock().Frame()});
}

void EventSystem::PushDelayEvent(std::string_view id, Value::List values) {
  PushDelayEvent(id, Value(std::move(values)));
}

void EventSystem::RegisterEventHandle(std::string_view id, const Ref<EventListener>& listener) {
  EventSystemMan::Instance();
  EventSystem& events = *Instance();
  EVENT_DEFINE* define = events.Find(id);
  if (!define) {
    define = &events._defines[std::string(id)];
    define->idEvent = id;
  }
  define->RegistEvent(listener);
}

void EventSystem::EVENT_DEFINE::RegistEvent(const Ref<EventListener>& listener) {
  std::erase(listeners, nullptr);
  if (std::ranges::find(listeners, listener) == listeners.end()) listeners.push_back(listener);
}

void EventSystem::UnRegistEventHandle(std::string_view id, const Ref<EventListener>& listener) {
  if (EVENT_DEFINE* define = Instance()->Find(id)) define->UnRegistEvent(listener);
}

EventSystem::EVENT_DEFINE* EventSystem::Find(std::string_view id) {
  const auto found = _defines.find(id);
  if (found != _defines.end()) return &found->second;
  if (!EventNameConfig::Knows(id) && _misspelt.insert(std::string(id)).second) {
    engine::Log::Warning("there is no event {}", id);
  }
  return nullptr;
}

void EventSystem::Tick() {
  TickDelayed();
  TickQuick();
}

void EventSystem::TickDelayed() {
  if (_delayed.empty() || _delayed.front().frame == engine::clock().Frame()) return;
  const Event& event = _delayed.front();  // it stays in the row meanwhile, so that it can't post itself again
  std::erase(event.define->listeners, nullptr);
  if (event.define->listeners.empty()) {
    engine::Log::Info("evt.eventDefine.FuncNotify evt.eventDefine.idEvent {}", event.define->idEvent);
  }
  Deliver(event);
  _delayed.pop_front();
}

void EventSystem::TickQuick() {
  for (int delivered = 0; !_quick.empty(); ++delivered) {
    if (delivered == kMostQuickEvents) {
      return engine::Log::Error("{} comes without end; the rest waits for the next frame",
                                _quick.front().define->idEvent);
    }
    const Event event = std::move(_quick.front());
    _quick.pop_front();
    Deliver(event);
  }
}

// Whoever joins or leaves meanwhile does so from the next event on.
void EventSystem::Deliver(const Event& event) {
  for (const Ref<EventListener>& listener : std::vector(event.define->listeners)) {
    if (!listener) continue;
    engine::Guarded(event.define->idEvent, "EventProcess",
                    [&] { listener->EventProcess(event.define->idEvent, event.value); });
  }
}

}  // namespace QVTripleEngine

// --- Neither the game nor a tool calls these ---

int EventSystem::ListenerCount() const {
  std::ptrdiff_t count = 0;
  for (const auto& [id, define] : _defines)
    count += std::ranges::count_if(define.listeners, &Ref<EventListener>::get);
  return static_cast<int>(count);
}
