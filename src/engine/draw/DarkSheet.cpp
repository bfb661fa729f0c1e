#include "engine/draw/DarkSheet.h"

#include <algorithm>
#include <cmath>

#include "engine/World.h"
#include "engine/device/Screen.h"
#include "engine/draw/Brush.h"
#include "engine/draw/Panorama.h"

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

void DarkSheet::Draw(Brush& brush) const {
  const Rect all = screen().Picture();
  const int width = static_cast<int>(all.width), height = static_cast<int>(all.height);
  std::vector<Rect> seen;
  for (const Rect& hole : holes) {
    const Vec3 corner = brush.place.Apply({hole.x, hole.y + hole.height});
    const float scale = brush.PixelsPerUnit();
    seen.push_back(
        {corner.x - all.x, all.y + all.height - corner.y, hole.width * scale, hole.height * scale});
  }
  if (_sheet.width != width || _sheet.height != height || seen != _drawn) {
    _sheet = Bitmap(width, height, 0xffffffff);
    for (const Rect& hole : seen) Cut(_sheet, hole, round * brush.PixelsPerUnit());
    _drawn = std::move(seen);
  }
  brush.painter.Draw(_sheet, all, {}, brush.ink);
  FillMargins(brush, {});
}

}  // namespace engine
