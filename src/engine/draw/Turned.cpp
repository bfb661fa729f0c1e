#include "engine/draw/Turned.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/Painter.h"

namespace engine {
namespace {

constexpr float kLeast = 100, kMost = 512;  // pixels along either side
constexpr long kStill = 3;                  // frames in which it has to lie the same

std::uint64_t Print(const Bitmap& picture, const Rect& area, const Affine& place) {
  return Folded(Folded(1, picture.Stamp()), {area.x, area.y, area.width, area.height, place.a, place.b,
                                             place.c, place.d, place.p.x, place.p.y});
}

}  // namespace

const Turned::View* Turned::At(const Bitmap& picture, const Rect& area, const Affine& place) {
  const float width = std::abs(place.a * area.width) + std::abs(place.c * area.height);
  const float height = std::abs(place.b * area.width) + std::abs(place.d * area.height);
  if (std::min(width, height) < kLeast || std::max(width, height) > kMost) return nullptr;
  const auto [found, isNew] = _kept.try_emplace(Print(picture, area, place));
  Kept& kept = found->second;
  if (isNew) kept.first = _frame;
  kept.last = _frame;
  if (_frame - kept.first < kStill) return nullptr;
  View& view = kept.view;
  if (view.image) return &view;

  const Vec3 middle = place.Apply(area.Center());
  const Vec2 corner{std::floor(middle.x - width / 2) - 1, std::floor(middle.y - height / 2) - 1};
  view.image = Bitmap(static_cast<int>(width) + 4, static_cast<int>(height) + 4);
  view.area = {corner.x, corner.y, static_cast<float>(view.image.width),
               static_cast<float>(view.image.height)};
  Painter(view.image).Draw(picture, area, Affine::At(corner * -1.f) * place);
  return &view;
}

void Turned::Tidy() {
  std::erase_if(_kept, [&](const auto& entry) { return entry.second.last < _frame; });
  ++_frame;
}

}  // namespace engine
