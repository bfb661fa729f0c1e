#include "engine/draw/Changes.h"

namespace engine {

void Changes::Begin(int width, int height) {
  _before.swap(_now);
  _columns = (width + kTile - 1) / kTile;
  _now.assign(static_cast<std::size_t>(_columns) * ((height + kTile - 1) / kTile), 1);
  if (width != _width || height != _height) _before.assign(_now.size(), 0);
  _width = width;
  _height = height;
}

void Changes::Note(const PixelBox& box, std::uint64_t stroke) {
  for (int row = box.top / kTile; row * kTile < box.bottom; ++row) {
    for (int column = box.left / kTile; column * kTile < box.right; ++column) {
      std::uint64_t& tile = _now[row * _columns + column];
      tile = Folded(tile, stroke);
    }
  }
}

// Tiles side by side make one box, and so do equal boxes one below the other.
std::vector<PixelBox> Changes::End() {
  std::vector<PixelBox> boxes;
  for (int row = 0; row * kTile < _height; ++row) {
    const auto differs = [&](int column) {
      return column < _columns && _now[row * _columns + column] != _before[row * _columns + column];
    };
    for (int column = 0; column < _columns; ++column) {
      if (!differs(column)) continue;
      const int first = column;
      while (differs(column)) ++column;
      const PixelBox run = PixelBox{first * kTile, row * kTile, column * kTile, (row + 1) * kTile}.Within(
          {0, 0, _width, _height});
      const auto above = std::ranges::find_if(boxes, [&](const PixelBox& box) {
        return box.bottom == run.top && box.left == run.left && box.right == run.right;
      });
      if (above == boxes.end()) {
        boxes.push_back(run);
      } else {
        above->bottom = run.bottom;
      }
    }
  }
  return boxes;
}

}  // namespace engine
