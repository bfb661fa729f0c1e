#pragma once

#include <functional>
#include <string>
#include <utility>
#include <vector>

#include "engine/base/Errors.h"
#include "engine/scene/Component.h"

namespace engine {

// Those who want to hear of something: `button.onClick.Add(this, [this] { Close(); });`
// One that is added or removed in the middle of a call counts from the next one on.
template <class... Values>
class Listeners {
 public:
  using Action = std::function<void(Values...)>;

  void Add(Action action) { _all.push_back({std::move(action), nullptr, false}); }
  // Heard as long as the owner stands.
  void Add(Component* owner, Action action) { _all.push_back({std::move(action), owner, true}); }
  template <class Owner>
  void Add(Owner* owner, void (Owner::*method)(Values...)) {
    Add(owner, [owner, method](Values... values) { (owner->*method)(values...); });
  }
  void Remove(const Component* owner) {
    std::erase_if(_all, [&](const Listener& each) { return each.owned && each.owner.get() == owner; });
  }
  void Clear() { _all.clear(); }
  bool Empty() const { return _all.empty(); }

  // An error ends only the action it happens in.
  void Call(const std::string& who, const char* what, Values... values) {
    if (_all.empty()) return;
    for (const Listener& each : std::vector<Listener>(_all)) {
      if (!each.owned || each.owner) Guarded(who, what, [&] { each.action(values...); });
    }
    std::erase_if(_all, [](const Listener& each) { return each.owned && !each.owner; });
  }

 private:
  struct Listener {
    Action action;
    Ref<Component> owner;
    bool owned;
  };
  std::vector<Listener> _all;
};

}  // namespace engine
