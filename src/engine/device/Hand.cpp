#include "engine/device/Hand.h"

#include <algorithm>
#include <cmath>
#include <optional>

#include "engine/World.h"
#include "engine/base/Log.h"
#include "engine/device/Input.h"
#include "engine/device/Screen.h"
#include "engine/scene/Clock.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/UiRect.h"
#include "engine/ui/UserInterface.h"

namespace engine {
namespace {

Vec2 ToPixel(Vec3 place) { return SceneToPixels().Apply(place).xy(); }

bool IsBelow(const SceneObject* object, const SceneObject* ancestor) {
  while (object && object != ancestor) object = object->Parent();
  return object != nullptr;
}

// The middle of an object that can be touched there.
std::optional<Vec2> Reach(std::string_view name) {
  const Ref<SceneObject> object = SceneObject::Find(name);
  if (!object) {
    Log::Error("hand: there is no {} to touch", name);
    return std::nullopt;
  }
  const UiRect* rect = UiRect::Of(*object);
  if (!rect) return ToPixel(object->Position());
  const Vec2 pixel = ToPixel(object->World().Apply(rect->Area().Center()));
  const Ref<SceneObject> front = userInterface().ElementAt(pixel);
  if (IsBelow(front.get(), object.get())) return pixel;
  Log::Error("hand: {} can't be touched, {} is there", name, front ? front->Name() : "nothing that answers");
  return std::nullopt;
}

}  // namespace

bool Hand::Tap(std::string_view name) {
  const std::optional<Vec2> pixel = Reach(name);
  if (pixel) TapPixel(*pixel);
  return pixel.has_value();
}

void Hand::TapPixel(Vec2 pixel) {
  input().Press(pixel);
  world().Step();
  input().Release();
  world().Step();
}

void Hand::TapCell(int column, int row) {
  TapPixel(ToPixel({static_cast<float>(column), static_cast<float>(row)}));
}

void Hand::Swipe(Vec2 from, Vec2 to, double seconds) { Move(ToPixel(from), ToPixel(to), seconds); }

bool Hand::Drag(std::string_view name, Vec2 way, double seconds) {
  const std::optional<Vec2> pixel = Reach(name);
  if (pixel) Move(*pixel, *pixel + way * (screen().width / Screen::kReference.x), seconds);
  return pixel.has_value();
}

void Hand::Move(Vec2 from, Vec2 to, double seconds) {
  input().Press(from);
  world().Step();
  const int frames = std::max(1, static_cast<int>(std::lround(seconds / Clock::kFrame)));
  for (int i = 1; i <= frames; ++i) {
    input().Move(from + (to - from) * (static_cast<float>(i) / static_cast<float>(frames)));
    world().Step();
  }
  input().Release();
  world().Step();
}

void Hand::Back() {
  input().PressBack();
  world().Step();
}

}  // namespace engine
