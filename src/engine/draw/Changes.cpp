#include "engine/draw/Changes.h"

namespace engine {

void Changes::Begin(int width, int height) {
  _before.swap(_now);
  _columns = (width + kTile - 1) / kTile;
  _now.assign(static_cast<std::size_t>(_columns) * ((height + kTile - 1) / kTile), {});
  if (width != _width || height != _height) _before.assign(_now.size(), {.print = 0});
  _width = width;
  _height = height;
}

void Changes::Note(const PixelBox& box, std::uint64_t stroke, const PixelBox& hides, int coat) {
  // The last tiles may reach beyond the frame.
  const auto end = [](int at, int all) { return at == all ? all + kTile - 1 : at; };
  const PixelBox hidden{(hides.left + kTile - 1) / kTile, (hides.top + kTile - 1) / kTile,
                        end(hides.right, _width) / kTile, end(hides.bottom, _height) / kTile};
  for (int row = box.top / kTile; row * kTile < box.bottom; ++row) {
    const bool isHiddenRow = row >= hidden.top && row < hidden.bottom;
    for (int column = box.left / kTile; column * kTile < box.right; ++column) {
      Tile& tile = _now[row * _columns + column];
      if (isHiddenRow && column >= hidden.left && column < hidden.right) tile = {.coat = coat};
      tile.print = Folded(tile.print, stroke);
    }
  }
}

// Changed tiles of a kind side by side make one area, and so do equal ones one below the other.
template <class Kind>
std::vector<PaintArea> Changes::Areas(const Kind& kind) const {
  std::vector<PaintArea> areas;
  for (int row = 0; row * kTile < _height; ++row) {
    const auto at = [&](int column) { return row * _columns + column; };
    const auto differs = [&](int column) {
      return column < _columns && _now[at(column)].print != _before[at(column)].print;
    };
    for (int column = 0; column < _columns; ++column) {
      if (!differs(column)) continue;
      const int first = column, coat = kind(_now[at(first)]);
      while (differs(column + 1) && kind(_now[at(column + 1)]) == coat) ++column;
      const PixelBox run =
          PixelBox{first * kTile, row * kTile, (column + 1) * kTile, (row + 1) * kTile}.Within(
              {0, 0, _width, _height});
      const auto above = std::ranges::find_if(areas, [&](const PaintArea& area) {
        return area.box.bottom == run.top && area.box.left == run.left && area.box.right == run.right &&
               area.coat == coat;
      });
      if (above == areas.end()) {
        areas.push_back({run, coat});
      } else {
        above->box.bottom = run.bottom;
      }
    }
  }
  return areas;
}

std::vector<PixelBox> Changes::Changed() const {
  std::vector<PixelBox> boxes;
  for (const PaintArea& area : Areas([](const Tile&) { return 0; })) boxes.push_back(area.box);
  return boxes;
}

std::vector<PaintArea> Changes::ToPaint() const {
  return Areas([](const Tile& tile) { return tile.coat; });
}

}  // namespace engine
