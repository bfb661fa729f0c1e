#include "engine/draw/Brush.h"

#include <algorithm>
#include <cmath>
#include <vector>

#include "engine/World.h"
#include "engine/device/Screen.h"
#include "engine/draw/MeshEffect.h"
#include "engine/draw/Pictures.h"

namespace engine {
namespace {

// The slice of a clock from twelve, as shapes around its middle.
Mesh ClockSlice(const Rect& area, float filled) {
  constexpr float kCorners[] = {0, 0.125f, 0.375f, 0.625f, 0.875f, 1};  // where the square's outline turns
  const auto rim = [&](float turn) {
    const float angle = turn * 6.2831853f, x = std::sin(angle), y = std::cos(angle);
    const float reach = 0.5f / std::max(std::abs(x), std::abs(y));
    const Vec2 at{0.5f + x * reach, 0.5f + y * reach};
    return Vertex{{area.x + at.x * area.width, area.y + at.y * area.height}, at, {}};
  };
  const Vertex middle{area.Center(), {0.5f, 0.5f}, {}};
  Mesh corners;
  for (int i = 0; i < 5 && kCorners[i] < filled; ++i) {
    const Vertex end = rim(std::min(kCorners[i + 1], filled));
    corners.insert(corners.end(), {middle, rim(kCorners[i]), end, end});
  }
  return corners;
}

// The filled part of a unit square.
Rect Filled(float filled, FillFrom from) {
  switch (from) {
    case FillFrom::Right:
      return {1 - filled, 0, filled, 1};
    case FillFrom::Bottom:
      return {0, 0, 1, filled};
    case FillFrom::Top:
      return {0, 1 - filled, 1, filled};
    default:
      return {0, 0, filled, 1};
  }
}

// That part of the area, with the same part of the picture.
Mesh Quad(const Rect& area, const Rect& part) {
  const auto corner = [&](float x, float y) {
    return Vertex{{area.x + x * area.width, area.y + y * area.height}, {x, y}, {}};
  };
  const float right = part.x + part.width, top = part.y + part.height;
  return {corner(part.x, part.y), corner(part.x, top), corner(right, top), corner(right, part.y)};
}

// Of light that turns nobody sees the smallest steps. So it goes by larger ones, and rests between them.
Affine Stepped(const Affine& place, const Rect& area) {
  constexpr float kStep = 0.0087266f;  // half a degree
  const auto near = [](float pixels) { return std::round(pixels * 4) / 4; };
  const Vec3 middle = place.Apply(area.Center());
  const float across = near(area.width * std::hypot(place.a, place.b)) / area.width;
  const float up = near(area.height * std::hypot(place.c, place.d)) / area.height;
  // A quarter aside, as most that turns begins upright: so it never wavers between two steps.
  const float angle = std::floor(std::atan2(place.b, place.a) / kStep + 0.25f) * kStep;
  const float x = std::cos(angle), y = std::sin(angle), side = place.Area() < 0 ? -1.f : 1.f;
  const Affine turned{.a = across * x, .b = across * y, .c = -up * y * side, .d = up * x * side};
  return Affine::At({near(middle.x), near(middle.y)}) * turned * Affine::At(area.Center() * -1.f);
}

// What a clip stretches for a moment is drawn for the size in which it rests, not for each in between.
float AtRest(float length, float stretch, float least) {
  constexpr float kMost = 1.4f;
  return stretch > least && stretch < kMost ? length / stretch : length;
}

}  // namespace

bool CoversPicture(const Affine& place, const Rect& area) {
  constexpr float kNearly = 1;  // pixel
  const Rect pixels = screen().Picture();
  const Vec3 low = place.Apply({area.x, area.y}),
             high = place.Apply({area.x + area.width, area.y + area.height});
  return low.x < pixels.x + kNearly && low.y < pixels.y + kNearly &&
         high.x > pixels.x + pixels.width - kNearly && high.y > pixels.y + pixels.height - kNearly;
}

float Brush::PixelsPerUnit() const { return std::hypot(place.c, place.d); }

void Brush::Picture(const std::string& sprite, const Rect& area, const PictureShape& shape) {
  const float filled = std::clamp(shape.filled, 0.f, 1.f);
  if (sprite.empty() || filled == 0 || ink.tint.a <= 0) return;
  // What turns is never drawn pixel by pixel, so a near size serves it as well.
  const bool square = !shape.soft && (std::abs(place.b) < std::abs(place.a) * 1e-4f ||
                                      std::abs(place.a) < std::abs(place.b) * 1e-4f);
  const int step = square ? 1 : 8;
  // Light is soft, and a small picture turns faster.
  const float most = !square && (ink.additive || shape.soft) ? 512 : 4096;
  const auto pixels = [&](float length) {
    return static_cast<int>(std::ceil((std::min(std::abs(length), most) - 0.5f) / static_cast<float>(step))) *
           step;
  };
  constexpr float kLeast = 0.5f;  // of its size at rest; a much larger picture would flicker
  const int width = pixels(AtRest(area.width * std::hypot(place.a, place.b), stretch.x, kLeast));
  const int height = pixels(AtRest(area.height * std::hypot(place.c, place.d), stretch.y, kLeast));
  if (width <= 0 || height <= 0) return;
  // A large one is drawn before it comes into sight.
  constexpr int kSmall = 200 * 200;  // pixels
  const bool isOutOfSight = shape.effects.empty() && !painter.Reaches(area, place);
  if (isOutOfSight && width * height <= kSmall) return;
  const Bitmap& bitmap =
      pictures.At(sprite, width, height, AtRest(PixelsPerUnit(), stretch.y, kLeast) * shape.unit);
  if (isOutOfSight) return;
  Affine seen = shape.soft ? Stepped(place, area) : place;
  if (shape.mirrored) seen = seen * Affine{.a = -1, .p = {2 * area.x + area.width, 0}};
  const bool whole = filled == 1, turns = !whole && shape.fillFrom == FillFrom::Clock;
  const Rect part = whole ? Rect{0, 0, 1, 1} : Filled(filled, shape.fillFrom);
  if (!square && !shape.soft && whole && shape.effects.empty()) {
    if (const Turned::View* view = pictures.turned.At(bitmap, area, seen))
      return painter.Draw(view->image, view->area, {}, ink);
  }
  if (!turns && shape.effects.empty()) {
    const Rect seenArea{area.x + part.x * area.width, area.y + part.y * area.height, part.width * area.width,
                        part.height * area.height};
    Ink light = ink;
    light.soft = shape.soft && bitmap.width < area.width * PixelsPerUnit() * 0.9f;
    return painter.Draw(bitmap, seenArea, seen, light, part);
  }
  Mesh corners = turns ? ClockSlice(area, filled) : Quad(area, part);
  for (Vertex& corner : corners) corner.tint = own;
  for (const MeshEffect* effect : shape.effects) effect->ModifyMesh(corners);
  for (Vertex& corner : corners) corner.place = seen.Apply(corner.place).xy();
  Ink rest = ink;  // the corners have the colour of the visual itself
  rest.tint = inherited;
  painter.DrawQuads(bitmap, corners, rest);
}

void Brush::Text(const std::string& text, const TextStyle& style, Vec2 middle, const MeshEffects& effects) {
  if (text.empty() || ink.tint.a <= 0) return;
  if (PixelsPerUnit() * style.size < 2) return;  // too small to be read
  const float scale = fonts.ScaleFor(owner, AtRest(PixelsPerUnit(), stretch.y, 0.2f));
  TextStyle coloured = style;
  coloured.color = (style.color * own).WithAlpha(1);
  const Fonts::Written written =
      effects.empty() ? fonts.Write(text, coloured, scale) : fonts.Write(text, coloured, scale, effects);
  Ink faded = ink;
  faded.tint = inherited.WithAlpha(ink.tint.a * style.color.a);
  painter.Draw(written.image, written.area, place * Affine::At(middle), faded);
}

// What covers the screen's picture, such as the shade behind a popup, covers the margins around it, too.
void Brush::Fill(const Rect& area, Color color) {
  const bool covers = screen().margins && CoversPicture(place, area);
  const Rect frame{0, 0, static_cast<float>(painter.width()), static_cast<float>(painter.height())};
  painter.Fill(covers ? frame : area, covers ? Affine{} : place, color * ink.tint, ink.additive);
}

}  // namespace engine
