#include "engine/draw/DarkSheet.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/Brush.h"
#include "engine/draw/Changes.h"

namespace engine {
namespace {

// Takes away what lies in a place with round corners; y runs down here.
void Cut(Bitmap& sheet, const Rect& hole, float round) {
  const Vec2 middle = hole.Center();
  const float r = std::min({round, hole.width / 2, hole.height / 2});
  const auto pixel = [](float v, int most) { return std::clamp(static_cast<int>(v), 0, most); };
  for (int y = pixel(hole.y - 1, sheet.height); y < pixel(hole.y + hole.height + 2, sheet.height); ++y) {
    // Between the corners a row is clear, and only its ends need reckoning.
    const bool inside = std::abs(static_cast<float>(y) + 0.5f - middle.y) <= hole.height / 2 - 0.5f;
    const int from = pixel(hole.x + r + 1, sheet.width), to = pixel(hole.x + hole.width - r - 1, sheet.width);
    for (int x = pixel(hole.x - 1, sheet.width); x < pixel(hole.x + hole.width + 2, sheet.width); ++x) {
      if (inside && x == from && from < to) {
        std::fill(sheet.Row(y) + from, sheet.Row(y) + to, 0u);
        x = to - 1;
        continue;
      }
      const float dx = std::max(std::abs(static_cast<float>(x) + 0.5f - middle.x) - hole.width / 2 + r, 0.f);
      const float dy = std::max(std::abs(static_cast<float>(y) + 0.5f - middle.y) - hole.height / 2 + r, 0.f);
      const auto left = static_cast<std::uint32_t>(std::clamp(std::hypot(dx, dy) - r + 0.5f, 0.f, 1.f) * 255);
      std::uint32_t& p = sheet.Row(y)[x];
      p = std::min(p, left * 0x01010101u);
    }
  }
}

}  // namespace

// It is a picture only around the lit places, and plain everywhere else.
void DarkSheet::Draw(Brush& brush) const {
  const int width = brush.painter.width(), height = brush.painter.height();
  const float scale = brush.PixelsPerUnit();
  std::vector<Rect> seen;
  PixelBox box;
  for (const Rect& hole : holes) {
    const Vec3 corner = brush.place.Apply({hole.x, hole.y + hole.height});
    const Rect lit{corner.x, static_cast<float>(height) - corner.y, hole.width * scale, hole.height * scale};
    seen.push_back(lit);
    const auto pixel = [](float v) { return static_cast<int>(std::floor(v)); };
    box = box.With(
        {pixel(lit.x - 1), pixel(lit.y - 1), pixel(lit.x + lit.width + 2), pixel(lit.y + lit.height + 2)});
  }
  box = box.Within({0, 0, width, height});
  if (!box) box = {};
  for (Rect& lit : seen) {
    lit.x -= static_cast<float>(box.left);
    lit.y -= static_cast<float>(box.top);
  }
  if (_sheet.width != box.Width() || _sheet.height != box.Height() || seen != _drawn) {
    _sheet = Bitmap(box.Width(), box.Height(), 0xffffffff);
    for (const Rect& lit : seen) Cut(_sheet, lit, round * scale);
    _drawn = std::move(seen);
  }
  const auto part = [height](const PixelBox& of) {
    return Rect{static_cast<float>(of.left), static_cast<float>(height - of.bottom),
                static_cast<float>(of.Width()), static_cast<float>(of.Height())};
  };
  brush.painter.Draw(_sheet, part(box), {}, brush.ink);
  for (const PixelBox& side :
       {PixelBox{0, 0, box.left, height}, PixelBox{box.right, 0, width, height},
        PixelBox{box.left, 0, box.right, box.top}, PixelBox{box.left, box.bottom, box.right, height}})
    brush.painter.Fill(part(side), {}, brush.ink.tint, brush.ink.additive);
}

}  // namespace engine
