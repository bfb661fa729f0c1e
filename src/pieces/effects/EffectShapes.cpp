#include "pieces/effects/EffectShapes.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/World.h"
#include "engine/draw/Camera.h"
#include "engine/draw/MeshEffect.h"
#include "engine/draw/Pictures.h"
#include "engine/scene/Clock.h"

using engine::Brush;
using engine::Vec2;

namespace effects {
namespace {

// A band between two edges, in the colours of one column of a picture; `edges(i)` answers the points of both
// at one of its joints.
template <class Edges>
void DrawBand(Brush& brush, const char* picture, float column, int pieces, const Edges& edges) {
  const auto corner = [&](Vec2 point, float across) {
    return engine::Vertex{brush.place.Apply(point).xy(), {column, across}, {}};
  };
  engine::Mesh corners;
  for (int i = 0; i < pieces; ++i) {
    const auto [a, b] = edges(i);
    const auto [d, c] = edges(i + 1);
    corners.insert(corners.end(), {corner(a, 0), corner(b, 1), corner(c, 1), corner(d, 0)});
  }
  brush.painter.DrawQuads(brush.pictures.At(picture, 32, 32), corners, brush.ink);
}

// From -1 to 1, and always the same for one number.
float Noise(unsigned long number) { return std::sin(static_cast<float>(number * number % 1009)); }

}  // namespace

void Elastic::Draw(Brush& brush) const {
  if (picture.empty()) return;
  const Vec2 own = brush.pictures.Size(picture), area = size == Vec2{} ? own * kUnit : size;
  const float cell = engine::Camera::main->ToPixels().d * std::abs(Object().LocalScale().y),
              longer = std::max(own.x, own.y);
  const float wanted = longer * std::min(area.x / own.x, area.y / own.y) * cell;
  const Vec2 pixels = own * (std::clamp(std::round(wanted), 2.f, finest) / longer);
  brush.painter.Draw(brush.pictures.At(picture, engine::RoundToInt(pixels.x), engine::RoundToInt(pixels.y)),
                     {-area.x / 2, -area.y / 2, area.x, area.y},
                     brush.place * engine::Affine{.a = mirrored ? -1.f : 1.f}, brush.ink);
}

void Shockwave::Draw(Brush& brush) const {
  const int pieces = size.x > 2 ? 48 : 20;
  DrawBand(brush, "effects/streak", 0.5f, pieces, [&](int joint) {
    const float angle =
        2 * std::numbers::pi_v<float> * static_cast<float>(joint) / static_cast<float>(pieces);
    const Vec2 outer = Vec2{std::cos(angle), std::sin(angle)} * (size.x / 2);
    return std::pair(outer * (1 - thickness), outer);
  });
}

void Trail::Draw(Brush& brush) const {
  constexpr float kSoft = 0.8f;  // cells
  const float grown = Object().Drawn().scale.x;
  if (grown <= 0) return;
  const float left = std::min(size.x / 2, before / grown), right = std::min(size.x / 2, after / grown);
  const struct {
    float x, alpha;
  } joints[] = {{-left - kSoft / grown, 0}, {-left, 1}, {right, 1}, {right + kSoft / grown, 0}};
  engine::Mesh corners;
  for (int i = 0; i < 3; ++i) {
    const auto corner = [&](int joint, float across) {
      const auto [x, alpha] = joints[joint];
      return engine::Vertex{
          brush.place.Apply({x, (across - 0.5f) * size.y}).xy(), {0.5f, across}, {1, 1, 1, alpha}};
    };
    corners.insert(corners.end(), {corner(i, 0), corner(i, 1), corner(i + 1, 1), corner(i + 1, 0)});
  }
  brush.painter.DrawQuads(brush.pictures.At(picture, 32, 32), corners, brush.ink);
}

void Lightning::Draw(Brush& brush) const {
  constexpr int kColors = 4;
  constexpr float kHalf = 0.12f;  // of its width
  const float column = (static_cast<float>(Object().Id() % 7 % kColors) + 0.5f) / kColors;
  const float cells = std::hypot(brush.place.a, brush.place.b) / brush.PixelsPerUnit();
  const int pieces = 2 + static_cast<int>(cells * 2);
  const unsigned long flicker =
      Object().Id() * 31 + static_cast<unsigned long>(engine::clock().Frame() / 4) * 57;
  DrawBand(brush, "effects/bolts", column, pieces, [&](int joint) {
    const bool end = joint == 0 || joint == pieces;
    const Vec2 at{-static_cast<float>(joint) / static_cast<float>(pieces),
                  end ? 0 : 0.13f * Noise(flicker + static_cast<unsigned long>(joint))};
    return std::pair(at - Vec2{0, kHalf}, at + Vec2{0, kHalf});
  });
}

void Veil::Draw(Brush& brush) const { brush.Fill({-30, -30, 60, 60}, {}); }

}  // namespace effects
