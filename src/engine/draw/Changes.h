#pragma once

#include <algorithm>
#include <cstdint>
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

// Finds where a frame differs from the one before, without painting it. The frame is cut into tiles, and each
// keeps a fingerprint of the strokes that touch it, in their order.
class Changes {
 public:
  void Begin(int width, int height);
  void Note(const PixelBox& box, std::uint64_t stroke);
  std::vector<PixelBox> End();  // they don't overlap

 private:
  static constexpr int kTile = 32;

  int _width = 0, _height = 0, _columns = 0;
  std::vector<std::uint64_t> _now, _before;
};

// Folds a value into a fingerprint.
inline std::uint64_t Folded(std::uint64_t print, std::uint64_t value) {
  const std::uint64_t mixed = (print ^ value) * 0x9e3779b97f4a7c15;
  return mixed ^ mixed >> 29;
}

}  // namespace engine
