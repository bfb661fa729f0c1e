#include "engine/ui/UiRect.h"

#include "engine/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Layout.h"
#include "engine/ui/UserInterface.h"

namespace engine {
namespace {

Vec2 Times(Vec2 a, Vec2 b) { return {a.x * b.x, a.y * b.y}; }

}  // namespace

void UiRect::Attached() {
  place.at = Object()._position.xy();
  Object()._rect = this;
}

UiRect& UiRect::Ensure(SceneObject& object) {
  UiRect* rect = Of(object);
  return rect ? *rect : object.Add<UiRect>();
}

UiRect* UiRect::Outer() const {
  const SceneObject* parent = Object().Parent();
  return parent ? Of(*parent) : nullptr;
}

Vec2 UiRect::SizeByAnchor() const {
  const UiRect* outer = Outer();
  if (!outer) return _canvas ? _canvas->Size() : place.size;
  const Vec2 stretch = place.anchor.max - place.anchor.min;
  if (stretch == Vec2{}) return place.size;
  // What grows with its children can't ask them for its size.
  const bool grows = outer->_layout && (outer->_layout->growsWide || outer->_layout->growsTall);
  return place.size + Times(stretch, grows ? outer->SizeByAnchor() : outer->Size());
}

Vec2 UiRect::OwnSize() const {
  Vec2 size = SizeByAnchor();
  if (!_layout || !(_layout->growsWide || _layout->growsTall)) return size;
  const Vec2 needed = _layout->Needed();
  if (_layout->growsWide) size.x = needed.x;
  if (_layout->growsTall) size.y = needed.y;
  return size;
}

Vec2 UiRect::Size() const {
  const UiRect* outer = Outer();
  const auto cell = outer && outer->_layout ? outer->_layout->CellOf(*this) : std::nullopt;
  return cell ? Vec2{cell->width, cell->height} : OwnSize();
}

void UiRect::SetSize(Vec2 size) {
  const UiRect* outer = Outer();
  const Vec2 stretch = place.anchor.max - place.anchor.min;
  place.size = stretch == Vec2{} || !outer ? size : size - Times(stretch, outer->Size());
}

Rect UiRect::Area() const {
  const Vec2 size = Size();
  return {-place.pivot.x * size.x, -place.pivot.y * size.y, size.x, size.y};
}

Vec2 UiRect::Hold() const {
  const UiRect* outer = Outer();
  if (!outer) return {};
  const Vec2 size = outer->Size();
  const Vec2 held = place.anchor.min + Times(place.anchor.max - place.anchor.min, place.pivot);
  return Times(held - outer->place.pivot, size);
}

void UiRect::Arrange() {
  SceneObject& object = Object();
  const UiRect* outer = Outer();
  if (!outer && _canvas) return _canvas->HangUp(object._position, object._scale);
  Vec2 position;
  const auto cell = outer && outer->_layout ? outer->_layout->CellOf(*this) : std::nullopt;
  if (cell) {
    const Rect area = outer->Area();
    position = Vec2{area.x + cell->x, area.y + cell->y} + Times(place.pivot, {cell->width, cell->height});
  } else {
    position = Hold() + place.at;
  }
  object._position.x = position.x;
  object._position.y = position.y;
}

void UiRect::Displace(Vec3 position) { place.at = position.xy() - Hold(); }

Vec2 UiRect::ToLocal(Vec2 pixel) const { return Object().World().Undo(SceneToPixels().Undo(pixel)).xy(); }

// What is shrunk to nothing has no place for a finger.
bool UiRect::Contains(Vec2 pixel) const {
  return Object().World().Area() != 0 && Area().Contains(ToLocal(pixel));
}

void UiRect::OnResized(std::function<void()> action) {
  _onResized = std::move(action);
  _toldSize = Size();
  userInterface().Watch(*this);
}

}  // namespace engine
