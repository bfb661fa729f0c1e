#pragma once

#include <functional>

#include "engine/motion/Tintable.h"
#include "engine/scene/Component.h"
#include "engine/ui/Place.h"

namespace engine {

class Canvas;
class Layout;

// The rectangle of an element of the user interface. Where it lies follows from `place` and its parents
// whenever somebody asks, so nothing has to be kept up to date; its object's position is right at any time.
class UiRect final : public Component, public Anchored {
 public:
  ui::Place place;

  Vec2 Size() const;
  Vec2 OwnSize() const;  // before a layout of its parent has its say
  float Width() const { return Size().x; }
  float Height() const { return Size().y; }
  void SetSize(Vec2 size);  // whatever its anchor
  Rect Area() const;        // in its own units: {0, 0} is the pivot

  bool Contains(Vec2 pixel) const;
  Vec2 ToLocal(Vec2 pixel) const;  // in its own units

  Vec2 GetAnchoredPosition() const override { return place.at; }
  void SetAnchoredPosition(Vec2 position) override { place.at = position; }

  void OnResized(std::function<void()> action);  // called when its size has changed

  static UiRect* Of(const SceneObject& object) { return object._rect.get(); }
  static UiRect& Ensure(SceneObject& object);

 private:
  friend class SceneObject;
  friend class Canvas;
  friend class Layout;
  friend class GridLayout;
  friend class UserInterface;

  void Attached() override;
  Vec2 SizeByAnchor() const;
  UiRect* Outer() const;      // the parent's
  Vec2 Hold() const;          // the point from which `at` counts, in the parent's units
  void Arrange();             // puts the object where it belongs
  void Displace(Vec3 place);  // somebody put the object there

  Ref<Canvas> _canvas;  // on the same object
  Ref<Layout> _layout;  // places its children
  std::function<void()> _onResized;
  Vec2 _toldSize;
};

}  // namespace engine
