#include "engine/draw/Camera.h"

#include "engine/World.h"
#include "engine/device/Screen.h"

namespace engine {

float Camera::Aspect() const { return screen().Size().x / screen().Size().y; }

Rect Camera::View() const {
  const Vec3 middle = Object().Position();
  const float width = 2 * size * Aspect(), height = 2 * size;
  return {middle.x - width / 2, middle.y - height / 2, width, height};
}

Affine Camera::ToPixels() const {
  const Vec2 pixels = screen().Size();
  const float scale = pixels.y / (2 * size);
  return Affine::At(pixels * 0.5f - Object().Position().xy() * scale, scale);
}

Vec2 Camera::WorldToViewport(Vec3 point) const {
  const Vec2 pixel = WorldToScreen(point);
  return {pixel.x / screen().Size().x, pixel.y / screen().Size().y};
}

Vec3 Camera::ViewportToWorld(Vec2 point) const {
  return ScreenToWorld({point.x * screen().Size().x, point.y * screen().Size().y});
}

}  // namespace engine
