#pragma once

#include <deque>
#include <map>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "core/Singleton.h"
#include "core/bus/EventNameConfig.h"
#include "core/bus/Value.h"
#include "engine/scene/Ref.h"

// Who hears events. Components derive from `Subscriber` (core/bus/Subscriber.h), which does the rest.
class EventListener {
 public:
  virtual void EventProcess(std::string_view cmd, const Value& p) = 0;

 protected:
  ~EventListener() = default;
};

namespace QVTripleEngine {

// Tells whoever listens that something happened, without knowing who that is:
//   EventSystem::PushDelayEvent(EventNameConfig::EVENT_UPDATE_TASK_PRO);
// An event that nobody has ever listened to is dropped.
class EventSystem : public Singleton<EventSystem> {
 public:
  // The event arrives with the next tick. Listeners get a list of one value as that value, and without values
  // an empty text.
  static void PushEvent(std::string_view id, Value::List values = {""});
  // The event arrives at once, and errors of its listeners reach the caller.
  static void PushSynchronizationEvent(std::string_view id, Value::List values);
  // Delayed events arrive one a frame. While one waits, further ones of its id are dropped: so listeners read
  // the state and never count events.
  static void PushDelayEvent(std::string_view id, Value value = "");
  static void PushDelayEvent(std::string_view id, Value::List values);

  static void RegisterEventHandle(std::string_view id, const engine::Ref<EventListener>& listener);
  static void UnRegistEventHandle(std::string_view id, const engine::Ref<EventListener>& listener);

  void Tick();  // once a frame: delivers what is due

 private:
  struct EVENT_DEFINE {
    std::string idEvent;
    std::vector<engine::Ref<EventListener>> listeners;  // in the order in which they came

    void RegistEvent(const engine::Ref<EventListener>& listener);  // each at most once
    void UnRegistEvent(const engine::Ref<EventListener>& listener) { std::erase(listeners, listener); }
  };
  struct Event {
    EVENT_DEFINE* define;
    Value value;
    long frame;  // in which it was sent
  };
  // In one frame; more mean that a listener answers its own event.
  static constexpr int kMostQuickEvents = 1000;

  EVENT_DEFINE* Find(std::string_view id);  // none for an id that nobody ever listened to
  void Deliver(const Event& event);
  void TickDelayed();
  void TickQuick();

  std::map<std::string, EVENT_DEFINE, std::less<>> _defines;
  std::deque<Event> _delayed;
  std::deque<Event> _quick;
  std::set<std::string, std::less<>> _misspelt;

 public:
  // --- Neither the game nor a tool calls these ---
  int ListenerCount() const;
};

}  // namespace QVTripleEngine

using QVTripleEngine::EventSystem;
