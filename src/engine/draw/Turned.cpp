#include "engine/draw/Turned.h"

#include <algorithm>
#include <bit>
#include <cmath>

#include "engine/base/Math.h"
#include "engine/draw/Painter.h"

namespace engine {
namespace {

constexpr float kLeast = 100, kLarge = 400;  // pixels along the shorter side: of what rests, and of light
constexpr int kMost = 512 * 512;             // pixels of what rests
constexpr long kRest = 3;                    // frames in which it has to lie the same
constexpr float kStep = 0.0087266f;          // half a degree
constexpr int kTile = 32;                    // as the frame is cut to find its changes

// What nobody sees of light is rounded: its turn to steps, its middle and size to whole pixels.
struct Spin {
  Vec2 middle, size;
  int turn;

  Spin(const Rect& area, const Affine& place)
      : middle(place.Apply(area.Center()).xy()),
        size{std::round(area.width * std::hypot(place.a, place.b)),
             std::round(area.height * std::copysign(std::hypot(place.c, place.d), place.Area()))},
        // A quarter aside, as most that spins begins upright: so it never wavers between two steps.
        turn(static_cast<int>(std::floor(std::atan2(place.b, place.a) / kStep + 0.25f))) {
    middle = {std::round(middle.x), std::round(middle.y)};
  }

  Affine Place(const Rect& area) const {
    const float angle = static_cast<float>(turn) * kStep, across = size.x / area.width,
                up = size.y / area.height;
    const Affine turned{.a = across * std::cos(angle),
                        .b = across * std::sin(angle),
                        .c = -up * std::sin(angle),
                        .d = up * std::cos(angle)};
    return Affine::At(middle) * turned * Affine::At(area.Center() * -1.f);
  }
};

std::uint64_t Print(const Bitmap& picture, std::initializer_list<float> values) {
  std::uint64_t print = Folded(1, picture.Stamp());
  for (const float value : values) print = Folded(print, std::bit_cast<std::uint32_t>(value));
  return print;
}

// In whole tiles.
PixelBox BoxAround(const Rect& area, const Affine& place, const PixelBox& frame) {
  PixelBox box;
  for (const float x : {area.x, area.x + area.width}) {
    for (const float y : {area.y, area.y + area.height}) {
      const Vec3 corner = place.Apply({x, y});
      const auto pixel = [](float v) { return static_cast<int>(std::floor(std::clamp(v, -1e5f, 1e5f))); };
      const int across = pixel(corner.x), down = pixel(static_cast<float>(frame.bottom) - corner.y);
      box = box.With({across - 2, down - 2, across + 3, down + 3});
    }
  }
  box = box.Within(frame);
  if (!box) return {};
  const auto whole = [](int pixels) { return pixels / kTile * kTile; };
  return {whole(box.left), whole(box.top), whole(box.right + kTile - 1), whole(box.bottom + kTile - 1)};
}

// The tiles with ink; those side by side are one.
std::vector<PixelBox> Parts(const Turned::View& view) {
  const Bitmap& image = view.image;
  const int side = kTile / view.scale;
  const auto hasInk = [&](int left, int top) {  // or next to it, since a stretched pixel reaches further
    const PixelBox tile = PixelBox{left - 1, top - 1, left + side + 1, top + side + 1}.Within(
        {0, 0, image.width, image.height});
    std::uint32_t any = 0;
    for (int y = tile.top; y < tile.bottom && any == 0; ++y) {
      for (int x = tile.left; x < tile.right; ++x) any |= image.Row(y)[x];
    }
    return any != 0;
  };
  std::vector<PixelBox> parts;
  for (int y = 0; y < image.height; y += side) {
    const int top = view.box.top + y * view.scale;
    for (int x = 0; x < image.width; x += side) {
      if (!hasInk(x, y)) continue;
      const int left = view.box.left + x * view.scale;
      if (parts.empty() || parts.back().top != top || parts.back().right != left)
        parts.push_back({left, top, left, top + kTile});
      parts.back().right = left + kTile;
    }
  }
  return parts;
}

void Draw(Turned::View& view, const Bitmap& picture, const Rect& area, const Affine& place, int frameHeight) {
  const int width = view.box.Width() / view.scale, height = view.box.Height() / view.scale;
  Bitmap& image = view.image;
  image.width = width;
  image.height = height;
  image.pixels.assign(static_cast<std::size_t>(width) * static_cast<std::size_t>(height), 0);
  const Vec2 corner{static_cast<float>(view.box.left), static_cast<float>(frameHeight - view.box.bottom)};
  const float share = 1 / static_cast<float>(view.scale);
  Painter(image).Draw(picture, area, Affine::At(corner * -share, share) * place);
  view.parts = Parts(view);
}

}  // namespace

const Turned::View* Turned::At(const Bitmap& picture, const Rect& area, const Affine& place,
                               const PixelBox& frame, bool isLight) {
  const Spin spin(area, place);
  const float shorter = std::min(std::abs(spin.size.x), std::abs(spin.size.y));
  if (shorter < kLeast) return nullptr;
  const bool isSoft = isLight && shorter >= kLarge;
  const std::uint64_t print = isSoft
                                  ? Print(picture, {spin.middle.x, spin.middle.y, spin.size.x, spin.size.y})
                                  : Print(picture, {area.x, area.y, area.width, area.height, place.a, place.b,
                                                    place.c, place.d, place.p.x, place.p.y});
  const auto [found, isNew] = _kept.try_emplace(print);
  Kept& kept = found->second;
  if (isNew) kept.first = _frame;
  kept.last = _frame;
  if (_frame - kept.first < kRest) return nullptr;
  View& view = kept.view;
  if (view.image && (!isSoft || kept.turn == spin.turn)) return &view;

  const Affine seen = isSoft ? spin.Place(area) : place;
  view.box = BoxAround(area, seen, frame);
  if (!view.box || (!isSoft && view.box.Width() * view.box.Height() > kMost)) return nullptr;
  view.scale = isSoft ? 2 : 1;
  kept.turn = spin.turn;
  if (isSoft && !view.image) {  // room for every turn
    const float side = std::hypot(spin.size.x, spin.size.y) / 2 + kTile;
    const int whole = (frame.right + kTile) * (frame.bottom + kTile) / 4;
    view.image.pixels.reserve(static_cast<std::size_t>(std::min(side * side, static_cast<float>(whole))));
  }
  Draw(view, picture, area, seen, frame.bottom);
  return &view;
}

void Turned::Tidy() {
  for (auto kept = _kept.begin(); kept != _kept.end();)
    kept = kept->second.last < _frame ? _kept.erase(kept) : std::next(kept);
  ++_frame;
}

}  // namespace engine
