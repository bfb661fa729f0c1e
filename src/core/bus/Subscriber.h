#pragma once

#include <utility>

#include "core/bus/EventSystem.h"
#include "engine/Engine.h"

// A component that hears events. It names them, and the moment from which it listens, and overrides
// `EventProcess`:
//
//   class TaskList : public Subscriber<> {
//    public:
//     TaskList() : Subscriber({EventNameConfig::EVENT_UPDATE_TASK_PRO}) {}
//     void EventProcess(std::string_view cmd, const Value& p) override;
//   };
//
// A component that is also a crate derives from `Subscriber<Crate>`.
template <class Base = Component>
class Subscriber : public Base, public EventListener {
 public:
  enum class Hears { SinceCreated, SinceStarted, WhileActive };

  void RegistEventHandler() {
    for (std::string_view id : _eventList) EventSystem::RegisterEventHandle(id, Ref<Subscriber>(this));
  }
  void UnRegistEventHandle() {
    for (std::string_view id : _eventList) EventSystem::UnRegistEventHandle(id, Ref<Subscriber>(this));
  }

 protected:
  using EventList = std::vector<std::string_view>;

  explicit Subscriber(EventList events, Hears hears = Hears::SinceStarted)
      : _eventList(std::move(events)), _hears(hears) {}

  void Reached(Component::Moment moment) override {
    using enum Component::Moment;
    Base::Reached(moment);
    const bool whileActive = _hears == Hears::WhileActive;
    if (moment == (whileActive ? Activated : _hears == Hears::SinceCreated ? Created : Started))
      RegistEventHandler();
    if (moment == (whileActive ? Deactivated : Destroyed)) UnRegistEventHandle();
  }

  EventList _eventList;

 private:
  Hears _hears;
};
