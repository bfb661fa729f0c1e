#include "engine/draw/Renderer.h"

#include <algorithm>
#include <tuple>

#include "engine/World.h"
#include "engine/base/Errors.h"
#include "engine/device/Screen.h"
#include "engine/draw/Brush.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Objects.h"

namespace engine {

// One visual, or a group that is drawn as one.
struct Renderer::Item {
  SortingLayer layer;
  int order;
  float depth;
  unsigned long age;
  const Visual* visual;
  DrawScope scope;
  Items members{};
  PixelBox box{};  // around all that it paints
  int coat = 0;    // its number from back to front

  bool operator<(const Item& other) const {
    return std::tuple(layer, order, -depth, age) <
           std::tuple(other.layer, other.order, -other.depth, other.age);
  }
};

Renderer::Renderer() : pictures(assets(), fonts) {}

void Renderer::Hurry() {
  pictures.Hurry();
  fonts.Hurry();
}

const Bitmap& Renderer::Draw() {
  const Screen::Margins& margins = screen().margins;
  const int width = static_cast<int>(screen().width) + margins.left + margins.right,
            height = static_cast<int>(screen().height) + margins.bottom + margins.top;
  if (_frame.width != width || _frame.height != height) _frame = Bitmap(width, height);

  const Camera* camera = Camera::main.get();
  const Color background = camera ? camera->background : Color::Rgb(0);
  Items all;
  if (camera) {
    DrawScope scope{.place = Affine::At(screen().Corner()) * camera->ToPixels()};
    scope.place = scope.place * Affine::At(camera->Object().Drawn().offset * -1.f);
    _all = &all;
    _turn = 0;
    for (const SceneObject* root : objects().Roots()) Gather(*root, scope, all, all);
  }

  Painter painter(_frame);
  Brush brush(painter, pictures, fonts);
  _changes.Begin(width, height);
  painter.Survey(_changes);
  painter.Clear(background);
  painter.TakeSurveyed();
  Survey(all, brush);
  _changed = _changes.Changed();

  painter.PaintOnly(_changes.ToPaint());
  painter.SetCoat(0);
  painter.Clear(background);
  Paint(all, brush);
  pictures.Tidy();
  fonts.Tidy();
  return _frame;
}

Renderer::Kind Renderer::KindOf(const Component& component) {
  const auto [found, isNew] = _kinds.try_emplace(&typeid(component));
  if (isNew)
    found->second = {dynamic_cast<const Surrounding*>(&component) != nullptr,
                     dynamic_cast<const Visual*>(&component) != nullptr};
  return found->second;
}

void Renderer::Gather(const SceneObject& object, const DrawScope& outer, Items& canvas, Items& group) {
  if (!object.ActiveInScene()) return;
  DrawScope scope = outer;
  const Pose pose = object.Drawn();
  scope.place = outer.place * object.LocalDrawn(pose);
  scope.stretch = {scope.stretch.x * pose.scale.x, scope.stretch.y * pose.scale.y};
  scope.tint = scope.tint * pose.tint;
  scope.glow = std::min(1.f, scope.glow + pose.glow);
  for (const Component* component : object.Components()) {
    if (component->IsActive() && KindOf(*component).surrounds)
      static_cast<const Surrounding*>(component)->Enter(scope);
  }

  const std::optional<DrawGroup> begins = std::exchange(scope.group, std::nullopt);
  const auto below = [&](Items& onCanvas, Items& inGroup) {
    const float depth = scope.place.p.z;
    for (const Component* component : object.Components()) {
      if (!component->IsActive() || !KindOf(*component).isSeen) continue;
      const auto* visual = static_cast<const Visual*>(component);
      if (visual->OnCanvas()) {
        if (!visual->HasStarted()) continue;  // a new window is not filled in yet
        onCanvas.push_back({SortingLayer::Default, 0, 0, ++_turn, visual, scope});
      } else {
        inGroup.push_back({visual->layer, visual->order, depth, object.Id(), visual, scope});
      }
    }
    for (const SceneObject* child : object.Children()) Gather(*child, scope, onCanvas, inGroup);
  };
  if (!begins) return below(canvas, group);

  Items members;
  below(begins->canvas ? members : canvas, begins->canvas ? group : members);
  Items& outside = begins->canvas ? *_all : group;
  outside.push_back(
      {begins->layer, begins->order, scope.place.p.z, object.Id(), nullptr, {}, std::move(members)});
}

void Renderer::Survey(Items& items, Brush& brush) {
  std::stable_sort(items.begin(), items.end());
  for (Item& item : items) {
    if (!item.visual) {
      Survey(item.members, brush);
      continue;
    }
    item.coat = brush.painter.NextCoat();
    Paint(item, brush);
    item.box = brush.painter.TakeSurveyed();
  }
}

void Renderer::Paint(const Items& items, Brush& brush) {
  for (const Item& item : items) {
    if (!item.visual) {
      Paint(item.members, brush);
      continue;
    }
    brush.painter.SetCoat(item.coat);
    if (brush.painter.Paints(item.box)) Paint(item, brush);
  }
}

void Renderer::Paint(const Item& item, Brush& brush) {
  const Visual& visual = *item.visual;
  brush.place = item.scope.place;
  brush.stretch = brush.pictures.Hurries() ? item.scope.stretch : Vec2{1, 1};
  brush.owner = visual.Object().Id();
  brush.own = visual.color;
  brush.inherited = item.scope.tint;
  brush.ink = {visual.color * item.scope.tint, visual.grey || item.scope.grey, visual.additive};
  if (brush.ink.tint.a <= 0) return;
  if (item.scope.clip) brush.painter.Clip(*item.scope.clip);
  Guarded(visual.Object().Name(), "Draw", [&] {
    visual.Draw(brush);
    if (item.scope.glow <= 0) return;
    brush.ink.tint.a *= item.scope.glow;
    brush.ink.additive = true;
    visual.Draw(brush);
  });
  if (item.scope.clip) brush.painter.Unclip();
}

}  // namespace engine
