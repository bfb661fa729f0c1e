#include "engine/ui/ScrollView.h"

#include <algorithm>
#include <cmath>

#include "engine/World.h"
#include "engine/device/Input.h"
#include "engine/device/Screen.h"
#include "engine/scene/Clock.h"
#include "engine/ui/UiRect.h"

namespace engine {
namespace {

constexpr float kSlowsTo = 0.135f;      // what is left of the speed after a second
constexpr float kReturnsWithin = 0.1f;  // seconds, for most of the way back from beyond the end
constexpr float kRests = 10;            // canvas units a second
constexpr float kStands = 150;          // likewise, for the finger on it
constexpr float kStops = 0.08f;         // seconds; a slow machine hears nothing of a moving finger for 0.05

// Beyond its end the content follows less and less.
float Stretched(float beyond, float view) {
  return view <= 0 ? 0 : (1 - 1 / (std::abs(beyond) * 0.55f / view + 1)) * view * (beyond < 0 ? -1.f : 1.f);
}

float Normalized(float start, float hidden, float fitting) {
  return hidden > 0.01f ? start / hidden : fitting;
}

}  // namespace

Vec2 ScrollView::Position() const { return content ? content->place.at : Vec2{}; }

void ScrollView::SetPosition(Vec2 position) {
  if (content) content->place.at = position;
}

ScrollView::Ends ScrollView::Measure() const {
  if (!content) return {};
  const Rect view = UiRect::Of(Object())->Area();
  const Rect area = content->Area();
  const Vec3 at = content->Object().LocalPosition();
  return {.hidden = {area.width - view.width, area.height - view.height},
          .start = {view.x - at.x - area.x, view.y - at.y - area.y}};
}

Vec2 ScrollView::NormalizedPosition() const {
  const Ends ends = Measure();
  return {Normalized(ends.start.x, ends.hidden.x, 0), Normalized(ends.start.y, ends.hidden.y, 1)};
}

void ScrollView::SetNormalizedPosition(Vec2 position) {
  const Ends ends = Measure();
  const Vec2 wanted{position.x * std::max(0.f, ends.hidden.x), position.y * std::max(0.f, ends.hidden.y)};
  Vec2 at = Position();
  if (horizontal) at.x += ends.start.x - wanted.x;
  if (vertical) at.y += ends.start.y - wanted.y;
  SetPosition(at);
}

Vec2 ScrollView::Overshoot() const {
  const Ends ends = Measure();
  const auto beyond = [](float start, float hidden, bool holdsUpperEnd) {
    if (hidden <= 0) return holdsUpperEnd ? start - hidden : start;  // all of it can be seen
    return start < 0 ? start : std::max(0.f, start - hidden);
  };
  return {horizontal ? beyond(ends.start.x, ends.hidden.x, false) : 0,
          vertical ? beyond(ends.start.y, ends.hidden.y, true) : 0};
}

// --- fingers ---

void ScrollView::Hold(Vec2 pixel) {
  _holdsAt = UiRect::Of(Object())->ToLocal(pixel);
  _heldFrom = _last = Position();
}

void ScrollView::OnDragBegin(const Touch& touch) {
  if (++_fingers > 1) return;
  _manyFingers = false;
  _stoodFor = 0;
  velocity = {};
  Hold(touch.position - touch.moved);
  onDragBegin.Call(Object().Name(), "onDragBegin");
}

void ScrollView::OnDrag(const Touch& touch) {
  const auto& touches = input().Touches();
  if (std::ranges::count_if(touches, &Touch::IsDown) > 1) {
    _manyFingers = true;
    return;
  }
  if (std::exchange(_manyFingers, false)) return Hold(touch.position);  // goes on from here, without a jump
  const Vec2 moved = UiRect::Of(Object())->ToLocal(touch.position) - _holdsAt;
  SetPosition(_heldFrom + Vec2{horizontal ? moved.x : 0, vertical ? moved.y : 0});
  const Vec2 beyond = Overshoot();
  const Rect view = UiRect::Of(Object())->Area();
  SetPosition(Position() + beyond - Vec2{Stretched(beyond.x, view.width), Stretched(beyond.y, view.height)});
}

void ScrollView::OnDragEnd(const Touch& touch) {
  if (--_fingers > 0) return;
  if (!inertia || _stoodFor > kStops) velocity = {};  // who has stopped it lets go of it there
  onDragEnd.Call(Object().Name(), "onDragEnd");
}

void ScrollView::Scroll(float units) {
  velocity = {};
  SetPosition(Position() + (vertical ? Vec2{0, -units} : Vec2{units, 0}));
  SetPosition(Position() + Overshoot());
}

// --- the frame ---

void ScrollView::Started() {
  _toldPosition = Position();
  _toldHidden = Measure().hidden;
}

void ScrollView::LateUpdate() {
  if (!content) return;
  const float seconds = clock().UnscaledDelta();
  if (IsDragged()) {
    const Vec2 speed = (Position() - _last) * (1 / seconds);
    velocity = velocity + (speed - velocity) * std::min(1.f, seconds * 10);
    _stoodFor = Length(speed) < kStands ? _stoodFor + seconds : 0;
    _last = Position();
  } else {
    Glide(seconds);
  }
  const Vec2 hidden = Measure().hidden;
  if (Position() == _toldPosition && hidden == _toldHidden) return;
  _toldPosition = Position();
  _toldHidden = hidden;
  onScrolled.Call(Object().Name(), "onScrolled", NormalizedPosition());
}

void ScrollView::Glide(float seconds) {
  const Vec2 beyond = Overshoot();
  if (velocity == Vec2{} && beyond == Vec2{}) return;
  const auto axis = [&](float& at, float& speed, float over) {
    if (over != 0) {
      speed = 0;
      at += std::abs(over) < 0.5f ? over : over * (1 - std::exp(-seconds * 2 / kReturnsWithin));
      return;
    }
    speed *= std::pow(kSlowsTo, seconds);
    if (std::abs(speed) < kRests) speed = 0;
    at += speed * seconds;
  };
  Vec2 at = Position();
  axis(at.x, velocity.x, beyond.x);
  axis(at.y, velocity.y, beyond.y);
  SetPosition(at);
}

// It cuts nothing off at the picture's edges: a list as wide or as tall as that goes on as far as the window
// shows.
void ScrollView::Enter(DrawScope& scope) const {
  constexpr float kFar = 1e5f, kNearly = 1;  // canvas units
  const Rect picture = screen().Picture(), area = UiRect::Of(Object())->Area();
  const Vec3 first = scope.place.Undo({picture.x, picture.y}),
             last = scope.place.Undo({picture.x + picture.width, picture.y + picture.height});
  const float left = area.x < first.x + kNearly ? -kFar : area.x,
              right = area.x + area.width > last.x - kNearly ? kFar : area.x + area.width,
              bottom = area.y < first.y + kNearly ? -kFar : area.y,
              top = area.y + area.height > last.y - kNearly ? kFar : area.y + area.height;
  scope.Clip({left, bottom, right - left, top - bottom});
}

}  // namespace engine
