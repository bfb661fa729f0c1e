#pragma once

#include <algorithm>
#include <bit>
#include <cstdint>
#include <initializer_list>
#include <vector>

namespace engine {

// Whole pixels of a frame, from its upper left corner. Right and bottom lie just outside.
struct PixelBox {
  int left = 0, top = 0, right = 0, bottom = 0;

  int Width() const { return right - left; }
  int Height() const { return bottom - top; }
  explicit operator bool() const { return left < right && top < bottom; }
  bool operator==(const PixelBox&) const = default;

  PixelBox Within(const PixelBox& other) const {
    return {std::max(left, other.left), std::max(top, other.top), std::min(right, other.right),
            std::min(bottom, other.bottom)};
  }
  PixelBox With(const PixelBox& other) const {
    if (!*this) return other;
    return {std::min(left, other.left), std::min(top, other.top), std::max(right, other.right),
            std::max(bottom, other.bottom)};
  }
};

// A part of a frame that has to be painted anew. What belongs to an earlier coat is hidden there.
struct PaintArea {
  PixelBox box;
  int coat = 0;
};

// Finds where a frame differs from the one before, without painting it. The frame is cut into tiles, and each
// keeps a fingerprint of the strokes that can be seen there, in their order.
class Changes {
 public:
  void Begin(int width, int height);
  // Nothing shows through where it `hides` what lies below. Coats come in order.
  void Note(const PixelBox& box, std::uint64_t stroke, const PixelBox& hides, int coat);

  // Neither overlap.
  std::vector<PixelBox> Changed() const;
  std::vector<PaintArea> ToPaint() const;

 private:
  static constexpr int kTile = 32;

  struct Tile {
    std::uint64_t print = 1;
    int coat = 0;
  };

  template <class Kind>
  std::vector<PaintArea> Areas(const Kind& kind) const;

  int _width = 0, _height = 0, _columns = 0;
  std::vector<Tile> _now, _before;
};

// Folds a value into a fingerprint.
inline std::uint64_t Folded(std::uint64_t print, std::uint64_t value) {
  const std::uint64_t mixed = (print ^ value) * 0x9e3779b97f4a7c15;
  return mixed ^ mixed >> 29;
}
inline std::uint64_t Folded(std::uint64_t print, std::initializer_list<float> values) {
  for (const float value : values) print = Folded(print, std::bit_cast<std::uint32_t>(value));
  return print;
}

}  // namespace engine
