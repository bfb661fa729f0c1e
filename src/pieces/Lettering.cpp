#include "pieces/Lettering.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/Brush.h"
#include "engine/draw/Camera.h"
#include "engine/draw/MeshEffect.h"

using engine::Bitmap;
using engine::Color;
using engine::Vec2;

namespace {

constexpr float kArch = 0.2f, kDepth = 0.07f;  // of the letters' size

// Its middle lies so many pixels higher than its ends.
Bitmap Arched(const Bitmap& flat, float rise) {
  constexpr int kStrips = 16;
  const auto width = static_cast<float>(flat.width), height = static_cast<float>(flat.height);
  const auto corner = [&](int strip, float up) {
    const float across = static_cast<float>(strip) / kStrips;
    return engine::Vertex{{across * width, up * height + rise * 4 * across * (1 - across)}, {across, up}, {}};
  };
  engine::Mesh corners;
  for (int i = 0; i < kStrips; ++i)
    corners.insert(corners.end(), {corner(i, 0), corner(i, 1), corner(i + 1, 1), corner(i + 1, 0)});
  Bitmap arched(flat.width, flat.height + engine::RoundToInt(rise));
  engine::Painter(arched).DrawQuads(flat, corners);
  return arched;
}

}  // namespace

void Lettering::Cast(engine::Fonts& fonts, float scale) const {
  constexpr Color kEdge = Color::Rgb(0x2a1266), kGold = Color::Rgb(0xffe08a),
                  kDarkGold = Color::Rgb(0x94480a);
  engine::TextStyle white{.size = style.size * scale, .outline = {}};
  white.size *= std::min(1.f, style.wrap * scale / std::max(1.f, fonts.Measure(text, white).x));
  const Vec2 room = fonts.Measure(text, white) + Vec2{white.size, white.size} * 0.6f;

  Bitmap flat(engine::RoundToInt(room.x), engine::RoundToInt(room.y));
  engine::Painter painter(flat);
  const auto paint = [&](float around, float below, Color tint) {
    white.outlineWidth = around * white.size;
    const engine::Fonts::Written written = fonts.Write(text, white, 1);
    painter.Draw(written.image, written.area, engine::Affine::At(room * 0.5f - Vec2{0, below * white.size}),
                 {.tint = tint});
  };
  paint(0.15f, kDepth, kDarkGold);
  paint(0.15f, 0, kGold);
  paint(0.11f, 0, kEdge);
  paint(0.02f, 0, style.color);
  painter.Clip({0, room.y / 2, room.x, room.y / 2});
  paint(0.02f, 0, Color{}.WithAlpha(0.55f));
  _cast = {.text = text, .style = style, .scale = scale, .image = Arched(flat, kArch * white.size)};
}

void Lettering::Draw(engine::Brush& brush) const {
  if (text.empty()) return;
  const float scale = std::round(engine::Camera::main->ToPixels().d * Object().LocalScale().y);
  if (_cast.text != text || !(_cast.style == style) || _cast.scale != scale) Cast(brush.fonts, scale);
  const Vec2 size =
      Vec2{static_cast<float>(_cast.image.width), static_cast<float>(_cast.image.height)} * (1 / scale);
  brush.painter.Draw(_cast.image, {-size.x / 2, -size.y / 2, size.x, size.y}, brush.place, brush.ink);
}
