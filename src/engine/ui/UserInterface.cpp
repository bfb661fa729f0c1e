#include "engine/ui/UserInterface.h"

#include <algorithm>
#include <cmath>
#include <optional>
#include <tuple>

#include "engine/World.h"
#include "engine/base/Errors.h"
#include "engine/device/Screen.h"
#include "engine/motion/Collider.h"
#include "engine/scene/Objects.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/TextInput.h"
#include "engine/ui/TouchHandlers.h"
#include "engine/ui/UiRect.h"

namespace engine {
namespace {

constexpr float kDragBegins = 20.f / 1080;  // of the screen's width
constexpr long kSoon = 21;                  // frames between the halves of a double click

// So near that both belong to one click, or to the two halves of a double click.
bool IsBeside(Vec2 a, Vec2 b) {
  constexpr float kBeside = 60.f / 1080;  // of the screen's width
  return Length(a - b) < kBeside * screen().width;
}

// What covers the screen's picture, such as the shade behind a popup, covers the window around it, too.
bool Covers(const UiRect& rect, Vec2 pixel) {
  constexpr float kNearly = 1;
  const Vec2 end = screen().Size() - Vec2{kNearly, kNearly};
  return rect.Contains(pixel) || (!Rect{0, 0, screen().width, screen().height}.Contains(pixel) &&
                                  rect.Contains({kNearly, kNearly}) && rect.Contains(end));
}

// A list that reaches the picture's foot or top goes on beyond it, but not one that reaches its sides: pages
// wait there that nobody sees.
bool Shows(const UiRect& list, Vec2 pixel) {
  constexpr float kNearly = 1;
  return Covers(list, pixel) ||
         list.Contains({pixel.x, std::clamp(pixel.y, kNearly, screen().height - kNearly)});
}

template <class T>
T* ActivePart(const SceneObject& object) {
  for (Component* component : object.Components()) {
    if (!component->IsActive() || component->IsLeaving()) continue;
    if (T* found = dynamic_cast<T*>(component)) return found;
  }
  return nullptr;
}

template <class T>
Ref<T> NearestAbove(const SceneObject* object) {
  for (; object; object = object->Parent()) {
    if (T* found = ActivePart<T>(*object)) return found;
  }
  return nullptr;
}

// Calls a handler that may have gone: what answers to a finger belongs to the game.
template <class Handler, class Call>
void Tell(const Ref<Handler>& handler, const char* what, const Call& call) {
  if (!handler) return;
  const auto* component = dynamic_cast<const Component*>(handler.get());
  Guarded(component->Object().Name(), what, [&] { call(*handler); });
}

// Finds the front-most element at a pixel by going through the scene as it is drawn.
class Search {
 public:
  explicit Search(Vec2 pixel) : _pixel(pixel) {}

  using Sheet = std::tuple<SortingLayer, int, float, unsigned long>;  // how far in front a canvas lies

  void Visit(SceneObject& object, Sheet sheet, float alpha) {
    if (!object.ActiveInScene() || object.IsLeaving()) return;
    if (const UiRect* rect = UiRect::Of(object)) {
      if (const Canvas* canvas = ActivePart<Canvas>(object);
          canvas && (canvas->overrides || canvas->IsTop())) {
        sheet = {canvas->layer, canvas->order, -object.Position().z, object.Id()};
      }
      if (const CanvasGroup* group = ActivePart<CanvasGroup>(object)) {
        if (!group->catchesTouches) return;
        alpha *= group->alpha;
      }
      if (alpha <= 0) return;
      const bool isList = ActivePart<ScrollView>(object);
      const bool covers = isList ? Shows(*rect, _pixel) : Covers(*rect, _pixel);
      if (Catches(object, alpha) && covers && (!found || sheet >= _front)) {
        found = &object;
        _front = sheet;
      }
      if (isList && !covers) return;  // what is scrolled away
    }
    for (SceneObject* child : object.Children()) Visit(*child, sheet, alpha);
  }

  SceneObject* found = nullptr;

 private:
  // An element without a picture of its own catches fingers if it does something with them.
  static bool Catches(const SceneObject& object, float alpha) {
    bool seen = false, hasPicture = false;
    for (const Component* component : object.Components()) {
      const auto* graphic = component->IsActive() ? dynamic_cast<const Graphic*>(component) : nullptr;
      if (!graphic) continue;
      hasPicture = true;
      if (graphic->color.a * alpha <= 0) continue;
      if (graphic->catchesTouches) return true;
      seen = true;
    }
    return (seen || !hasPicture) && (ActivePart<ClickHandler>(object) || ActivePart<DragHandler>(object));
  }

  Vec2 _pixel;
  Sheet _front;
};

// What lies on the canvas itself and holds this element, such as a window.
SceneObject& WindowOf(SceneObject& element) {
  SceneObject* window = &element;
  while (SceneObject* parent = window->Parent()) {
    const Canvas* canvas = ActivePart<Canvas>(*parent);
    if (canvas && canvas->IsTop()) break;
    window = parent;
  }
  return *window;
}

// Fast enough to be seen.
bool IsGliding(const DragHandler* dragged) {
  constexpr float kSlow = 200;  // canvas units a second
  const auto* list = dynamic_cast<const ScrollView*>(dragged);
  return list && Length(list->velocity) > kSlow;
}

bool AnswersToFingers(const SceneObject* object) {
  for (; object; object = object->Parent()) {
    const CanvasGroup* group = ActivePart<CanvasGroup>(*object);
    if (group && !group->interactable) return false;
  }
  return true;
}

// Of two windows the one on the nearer canvas is in front, else the newer. What is on none lies behind both.
auto Nearness(const Component* handler) {
  const Canvas* canvas = nullptr;
  for (const SceneObject* object = &handler->Object(); object && !canvas; object = object->Parent()) {
    const Canvas* found = ActivePart<Canvas>(*object);
    if (found && (found->overrides || found->IsTop())) canvas = found;
  }
  return std::tuple(canvas ? std::optional(std::pair(canvas->layer, canvas->order)) : std::nullopt,
                    handler->ShownAt());
}

void GatherBackHandlers(const SceneObject& object, std::vector<Component*>& all) {
  if (!object.ActiveInScene()) return;
  for (Component* component : object.Components()) {
    if (component->IsActive() && dynamic_cast<BackHandler*>(component)) all.push_back(component);
  }
  for (const SceneObject* child : object.Children()) GatherBackHandlers(*child, all);
}

}  // namespace

Ref<SceneObject> UserInterface::ElementAt(Vec2 pixel) const {
  Search search(pixel);
  for (SceneObject* root : objects().Roots()) search.Visit(*root, {}, 1);
  return search.found;
}

void UserInterface::TakeTouches() {
  ++_frame;
  const std::vector<Touch>& touches = input().Touches();
  if (!_fingers.empty()) {
    // A scene was loaded: the hand that was down belongs to the old picture.
    for (const Finger& finger : std::vector<Finger>(_fingers)) {
      if (std::ranges::find(touches, finger.touch.finger, &Touch::finger) != touches.end()) continue;
      Touch lost = finger.touch;
      lost.phase = TouchPhase::Cancelled;
      Take(lost);
    }
  }
  for (const Touch& touch : std::vector<Touch>(touches)) Take(touch);
  if (input().BackPressed()) TakeBack();
  if (focus && !input().Typed().empty()) focus->Type(input().Typed());
  TakeWheel();
}

// A notch is spread over some frames, so that the eye can follow. A finger ends it. Where no list lies under
// the mouse, as on a bar or beside the picture, the wheel turns the one in the middle.
void UserInterface::TakeWheel() {
  constexpr float kNotch = 160;   // canvas units
  constexpr float kShare = 0.2f;  // of what is left, in a frame
  if (input().Wheel() != 0) {
    Ref<ScrollView> view = NearestAbove<ScrollView>(ElementAt(input().GetMouse().position).get());
    if (!view) view = NearestAbove<ScrollView>(ElementAt(screen().Size() * 0.5f).get());
    if (view != _wheeled) _wheelLeft = 0;
    _wheeled = view;
    _wheelLeft += input().Wheel() * kNotch;
    if (view && !view->onWheel.Empty()) {
      if (_fingers.empty()) view->onWheel.Call(view->Object().Name(), "onWheel", input().Wheel());
      _wheeled = nullptr;
    }
  }
  if (!_wheeled || !_fingers.empty()) _wheelLeft = 0;
  if (_wheelLeft == 0) return;
  const float now = std::abs(_wheelLeft) < 2 ? _wheelLeft : _wheelLeft * kShare;
  _wheelLeft -= now;
  _wheeled->Scroll(now);
}

void UserInterface::Take(const Touch& touch) {
  if (touch.phase == TouchPhase::Began) return Press(touch);
  const bool isFirst = !touch.isSecond && !touch.isUnheard;
  if (touch.phase == TouchPhase::Ended && isFirst && IsBeside(touch.start, touch.position))
    _tap = {touch.position, _frame};
  const auto known =
      std::ranges::find(_fingers, touch.finger, [](const Finger& f) { return f.touch.finger; });
  if (known == _fingers.end()) return;
  known->touch = touch;
  if (touch.phase == TouchPhase::Moved) return Drag(*known);
  if (touch.IsDown()) return;
  const Finger finger = *known;
  _fingers.erase(known);
  LetGo(finger);
}

void UserInterface::Press(Touch touch) {
  focus = nullptr;
  const Ref<SceneObject> element = TargetAt(touch.position);
  const bool answers = element && AnswersToFingers(element.get());
  const bool firstMissed = answers && NearestAbove<ClickHandler>(element.get()) && _click.frame < _tap.frame;
  touch.isSecond = ComesSoonAfter(_tap, touch, kSoon) && !firstMissed;
  if (touch.isSecond) input().Mark(touch.finger, &Touch::isSecond);
  const bool drumsOn = ComesSoonAfter(_drum, touch, kSoon);
  _drum = {touch.position, element ? _frame : -1, drumsOn || !element ? _drum.window : WindowOf(*element)};
  const bool repeats = RepeatsClick(touch, answers ? element : nullptr);
  if (repeats) input().Mark(touch.finger, &Touch::onlyDrags);
  if (!answers) return;
  Finger finger{.touch = touch,
                .pressed = NearestAbove<ClickHandler>(element.get()),
                .dragged = NearestAbove<DragHandler>(element.get())};
  // Who stops a list has not aimed at anything either.
  if (repeats || IsGliding(finger.dragged.get())) finger.pressed = nullptr;
  if (!finger.pressed && !finger.dragged) return;
  _fingers.push_back(finger);
  Tell(finger.dragged, "OnDragReady", [&](DragHandler& handler) { handler.OnDragReady(touch); });
  Tell(finger.pressed, "OnPress", [&](ClickHandler& handler) { handler.OnPress(touch); });
}

void UserInterface::Drag(Finger& moved) {
  if (!moved.dragged) return;
  const Touch touch = moved.touch;
  const Ref<DragHandler> dragged = moved.dragged;
  if (!moved.dragging) {
    if (Length(touch.position - touch.start) < kDragBegins * screen().Size().x) return;
    moved.dragging = true;
    const bool same =
        dynamic_cast<Component*>(moved.pressed.get()) == dynamic_cast<Component*>(dragged.get());
    const Ref<ClickHandler> pressed = same ? nullptr : std::exchange(moved.pressed, nullptr);
    Tell(pressed, "OnRelease", [&](ClickHandler& handler) { handler.OnRelease(touch); });
    Tell(dragged, "OnDragBegin", [&](DragHandler& handler) { handler.OnDragBegin(touch); });
  }
  Tell(dragged, "OnDrag", [&](DragHandler& handler) { handler.OnDrag(touch); });
}

void UserInterface::LetGo(const Finger& finger) {
  const Touch& touch = finger.touch;
  if (finger.dragging) {
    Tell(finger.dragged, "OnDragEnd", [&](DragHandler& handler) { handler.OnDragEnd(touch); });
  }
  if (!finger.pressed) return;
  const Ref<SceneObject> below = touch.phase == TouchPhase::Ended ? TargetAt(touch.position) : nullptr;
  const bool clicks =
      below && AnswersToFingers(below.get()) && NearestAbove<ClickHandler>(below.get()) == finger.pressed;
  Tell(finger.pressed, "OnRelease", [&](ClickHandler& handler) { handler.OnRelease(touch); });
  if (!clicks) return;
  _click = {touch.position, _frame, WindowOf(*below)};
  Tell(finger.pressed, "OnClick", [&](ClickHandler& handler) { handler.OnClick(); });
}

// Who double-clicks means one click: its second half taps nothing that the first has opened or uncovered, be
// it a window or the board. But who drags there means it. What costs something is safe from slow hands, too,
// and from who drums on and on.
bool UserInterface::RepeatsClick(const Touch& touch, const Ref<SceneObject>& element) const {
  const Ref<Button> button = NearestAbove<Button>(element.get());
  const bool costs = button && button->costs;
  const auto isElsewhere = [&](const Click& click) {
    return !element || click.window.get() != &WindowOf(*element);
  };
  return (ComesSoonAfter(_click, touch, costs ? 2 * kSoon : kSoon) && isElsewhere(_click)) ||
         (costs && isElsewhere(_drum));
}

bool UserInterface::ComesSoonAfter(const Click& click, const Touch& touch, long frames) const {
  return click.frame >= 0 && _frame - click.frame < frames && IsBeside(click.place, touch.position);
}

// Where no element lies, fingers reach the colliders of the scene.
Ref<SceneObject> UserInterface::TargetAt(Vec2 pixel) const {
  if (Ref<SceneObject> element = ElementAt(pixel)) return element;
  const Ref<Collider> collider = Collider::At(SceneToPixels().Undo(pixel).xy());
  return collider ? &collider->Object() : nullptr;
}

void UserInterface::TakeBack() {
  std::vector<Component*> all;
  for (const SceneObject* root : objects().Roots()) GatherBackHandlers(*root, all);
  std::ranges::sort(all, std::greater(), Nearness);
  std::vector<Ref<Component>> handlers(all.begin(), all.end());
  for (const Ref<Component>& handler : handlers) {
    if (!handler || !handler->IsActive() || handler->IsLeaving()) continue;
    bool taken = false;
    Guarded(handler->Object().Name(), "OnBack",
            [&] { taken = dynamic_cast<BackHandler&>(*handler).OnBack(); });
    if (taken) return input().UseBack();
  }
}

void UserInterface::Watch(UiRect& rect) {
  if (std::ranges::find(_watched, &rect, &Ref<UiRect>::get) == _watched.end()) _watched.emplace_back(rect);
}

void UserInterface::TellSizes() {
  std::erase_if(_watched, [](const Ref<UiRect>& rect) { return !rect; });
  for (const Ref<UiRect>& rect : std::vector<Ref<UiRect>>(_watched)) {
    if (!rect || !rect->Object().ActiveInScene()) continue;
    const Vec2 size = rect->Size();
    if (size == std::exchange(rect->_toldSize, size)) continue;
    Guarded(rect->Object().Name(), "OnResized", rect->_onResized);
  }
}

}  // namespace engine
