#include "engine/motion/Collider.h"

#include <algorithm>
#include <cmath>
#include <compare>
#include <tuple>

#include "engine/World.h"
#include "engine/device/Input.h"
#include "engine/draw/Visual.h"
#include "engine/motion/Physics.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/UiRect.h"

namespace engine {
namespace {

float Cross(Vec2 a, Vec2 b) { return a.x * b.y - a.y * b.x; }

// Calls `visit` with both ends of each edge until it answers true.
template <class Visit>
bool AnyEdge(const std::vector<Vec2>& corners, const Visit& visit) {
  for (std::size_t i = 0; i < corners.size(); ++i) {
    if (visit(corners[i], corners[(i + 1) % corners.size()])) return true;
  }
  return false;
}

bool Holds(const Collider::Outline& shape, Vec2 point) {
  if (Length(point - shape.middle) > shape.radius) return false;
  if (shape.corners.empty()) return true;
  bool inside = false;
  AnyEdge(shape.corners, [&](Vec2 a, Vec2 b) {
    const bool passes = (a.y > point.y) != (b.y > point.y);
    if (passes && point.x < a.x + (b.x - a.x) * (point.y - a.y) / (b.y - a.y)) inside = !inside;
    return false;
  });
  return inside;
}

float DistanceToEdge(Vec2 point, Vec2 a, Vec2 b) {
  const Vec2 edge = b - a, way = point - a;
  const float square = edge.x * edge.x + edge.y * edge.y;
  const float share = square == 0 ? 0 : std::clamp((way.x * edge.x + way.y * edge.y) / square, 0.f, 1.f);
  return Length(way - edge * share);
}

bool Cross(Vec2 a, Vec2 b, Vec2 c, Vec2 d) {
  return (Cross(b - a, c - a) > 0) != (Cross(b - a, d - a) > 0) &&
         (Cross(d - c, a - c) > 0) != (Cross(d - c, b - c) > 0);
}

bool Meet(const Collider::Outline& one, const Collider::Outline& other) {
  if (Length(one.middle - other.middle) > one.radius + other.radius) return false;
  if (one.corners.empty() && other.corners.empty()) return true;
  if (one.corners.empty()) return Meet(other, one);
  if (other.corners.empty()) {
    return Holds(one, other.middle) || AnyEdge(one.corners, [&](Vec2 a, Vec2 b) {
             return DistanceToEdge(other.middle, a, b) <= other.radius;
           });
  }
  return Holds(one, other.corners.front()) || Holds(other, one.corners.front()) ||
         AnyEdge(one.corners, [&](Vec2 a, Vec2 b) {
           return AnyEdge(other.corners, [&](Vec2 c, Vec2 d) { return Cross(a, b, c, d); });
         });
}

// How far in front something is drawn: compared from the outermost group to the thing itself.
using Front = std::vector<std::tuple<int, int, float, unsigned long>>;

Front FrontOf(const SceneObject& object) {
  std::vector<const SceneObject*> family;
  for (const SceneObject* each = &object; each; each = each->Parent()) family.insert(family.begin(), each);
  Front front;
  bool onCanvas = false;
  for (const SceneObject* each : family) {
    DrawScope scope;
    for (const Ref<Surrounding>& surrounding : each->GetAll<Surrounding>()) {
      if (surrounding->IsActive()) surrounding->Enter(scope);
    }
    if (scope.group && scope.group->canvas) {
      onCanvas = true;
      front.clear();
    }
    if (scope.group) {
      front.emplace_back(static_cast<int>(scope.group->layer), scope.group->order, -each->Position().z,
                         each->Id());
    } else if (onCanvas) {
      front.emplace_back(0, 0, 0.f, static_cast<unsigned long>(each->SiblingIndex()));
    }
  }
  if (onCanvas) return front;
  const Ref<Visual> visual = object.GetInChildren<Visual>();
  front.emplace_back(visual ? static_cast<int>(visual->layer) : 0, visual ? visual->order : 0,
                     -object.Position().z, object.Id());
  return front;
}

}  // namespace

Ref<Collider> Collider::Pressed() {
  const auto& touches = input().Touches();
  if (touches.size() != 1 || touches[0].phase != TouchPhase::Began) return nullptr;
  if (touches[0].isSecond || touches[0].onlyDrags) return nullptr;  // who double-clicks means one click
  return At(SceneToPixels().Undo(touches[0].position).xy());
}

Ref<Collider> Collider::At(Vec2 point) {
  Collider* best = nullptr;
  Front front;
  for (Collider* collider : physics().Colliders()) {
    if (collider->IsLeaving() || !collider->Contains(point)) continue;
    Front its = FrontOf(collider->Object());
    if (best && its < front) continue;
    best = collider;
    front = std::move(its);
  }
  return best;
}

bool Collider::Contains(Vec2 point) const {
  Outline outline;
  PutInScene(outline);
  return Holds(outline, point);
}

bool Collider::Outline::Touches(const Outline& other) const { return Meet(*this, other); }

void Collider::PutInScene(Outline& outline) const {
  outline.corners.clear();
  outline.middle = {};
  outline.radius = 0;
  Draw(outline);
  const Affine place = Object().World();
  outline.middle = place.Apply(outline.middle + offset).xy();
  const float growth = std::max(std::hypot(place.a, place.b), std::hypot(place.c, place.d));
  outline.radius *= growth;
  for (Vec2& corner : outline.corners) {
    corner = place.Apply(corner + offset).xy();
    outline.radius = std::max(outline.radius, Length(corner - outline.middle));
  }
}

void Collider::Activated() { physics().Join(*this); }
void Collider::Deactivated() { physics().Leave(*this); }

void BoxCollider::Draw(Outline& outline) const {
  const UiRect* element = size == Vec2() ? UiRect::Of(Object()) : nullptr;
  const Vec2 its = size == Vec2() ? Vec2{1, 1} : size;
  const Rect box = element ? element->Area() : Rect{-its.x / 2, -its.y / 2, its.x, its.y};
  const float right = box.x + box.width, top = box.y + box.height;
  outline.corners = {{box.x, box.y}, {right, box.y}, {right, top}, {box.x, top}};
  outline.middle = box.Center();
}

}  // namespace engine
