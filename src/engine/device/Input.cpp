#include "engine/device/Input.h"

#include <algorithm>
#include <utility>

namespace engine {

void Input::Capture() {
  std::erase_if(_touches, [](const Touch& touch) { return !touch.IsDown(); });
  for (Touch& touch : _touches) {
    touch.phase = TouchPhase::Resting;
    touch.moved = {};
  }
  _mouse.pressed = _mouse.released = false;

  std::vector<int> busy;  // fingers whose next event has to wait, and with it all that follow
  std::vector<Event> later;
  for (const Event& event : std::exchange(_coming, {})) {
    if (std::ranges::find(busy, event.finger) == busy.end() && Apply(event)) continue;
    busy.push_back(event.finger);
    later.push_back(event);
  }
  _coming = std::move(later);

  _typed = std::exchange(_typedComing, {});
  _wheel = std::exchange(_wheelComing, 0);
  _back = _backsComing > 0;
  if (_back) --_backsComing;
}

bool Input::Apply(const Event& event) {
  const auto touch = std::ranges::find(_touches, event.finger, &Touch::finger);
  const bool known = touch != _touches.end();
  const bool isMouse = event.finger == 0;
  switch (event.kind) {
    case Event::Kind::Press:
      if (known && touch->IsDown()) return true;
      // One that went up in this frame goes first: the board heeds a finger that comes down alone.
      if (!std::ranges::all_of(_touches, &Touch::IsDown)) return false;
      _touches.push_back({event.finger, TouchPhase::Began, event.position, event.position, {}});
      if (isMouse) _mouse = {.position = event.position, .down = true, .pressed = true};
      return true;
    case Event::Kind::Move:
      if (known && touch->phase != TouchPhase::Resting && touch->phase != TouchPhase::Moved) return false;
      if (known) {
        touch->phase = TouchPhase::Moved;
        touch->moved = touch->moved + (event.position - touch->position);
        touch->position = event.position;
      }
      if (isMouse) _mouse.position = event.position;
      return true;
    case Event::Kind::Release:
    case Event::Kind::Cancel:
      if (known && touch->phase != TouchPhase::Resting) return false;
      if (known)
        touch->phase = event.kind == Event::Kind::Release ? TouchPhase::Ended : TouchPhase::Cancelled;
      if (isMouse) _mouse.released = std::exchange(_mouse.down, false);
      return true;
  }
  return true;
}

void Input::CancelTouches() {
  for (const Touch& touch : _touches) Cancel(touch.finger);
}

void Input::Mark(int finger, bool Touch::* as) {
  const auto touch = std::ranges::find(_touches, finger, &Touch::finger);
  if (touch != _touches.end()) (*touch).*as = true;
}

void Input::ForgetHand() {
  _touches.clear();
  std::erase_if(_coming, [](const Event& event) { return event.kind == Event::Kind::Press; });
  _mouse = {.position = _mouse.position};
}

}  // namespace engine
