#include "engine/ui/Canvas.h"

#include <cmath>

#include "engine/World.h"
#include "engine/device/Screen.h"
#include "engine/draw/Camera.h"
#include "engine/ui/UiRect.h"

namespace engine {

Affine SceneToPixels() {
  if (const Camera* camera = Camera::main.get()) return camera->ToPixels();
  constexpr float kCellsHigh = 10;
  return Affine::At(screen().Size() * 0.5f, screen().Size().y / kCellsHigh);
}

void Canvas::Attached() {
  UiRect& rect = UiRect::Ensure(Object());
  rect._canvas = this;
}

bool Canvas::IsTop() const { return !UiRect::Of(Object())->Outer(); }

float Canvas::PixelsPerUnit() const {
  if (!scales) return 1;
  const Vec2 pixels = screen().Size();
  const float wide = std::log2(pixels.x / Screen::kReference.x);
  const float tall = std::log2(pixels.y / Screen::kReference.y);
  return std::exp2(Lerp(wide, tall, match));
}

Vec2 Canvas::Size() const { return screen().Size() * (1 / PixelsPerUnit()); }

void Canvas::HangUp(Vec3& position, Vec3& scale) const {
  const Affine seen = SceneToPixels();
  const Vec3 middle = seen.Undo(screen().Size() * 0.5f);
  position.x = middle.x;
  position.y = middle.y;
  const float unit = PixelsPerUnit() / seen.d;
  scale = {unit, unit, unit};
}

void Canvas::Enter(DrawScope& scope) const {
  // A shaken camera shakes the board, not the bars before it.
  if (!Object().Parent())
    scope.place = Affine::At(screen().Corner()) * SceneToPixels() * Object().LocalDrawn(Object().Drawn());
  if (overrides || IsTop()) scope.group = {.layer = layer, .order = order, .canvas = true};
}

}  // namespace engine
