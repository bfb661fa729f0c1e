/*
 * Surrounds the letters with shifted copies, spread evenly up to effectDistance on both sides.
 */
#include "spare/BoxOutline.h"

#include <algorithm>

void BoxOutline::ModifyVertices(engine::Mesh& verts) const {
  const int columns = std::clamp(halfSampleCountX, 1, maxHalfSampleCount);
  const int rows = std::clamp(halfSampleCountY, 1, maxHalfSampleCount);
  const std::size_t letters = verts.size();
  // Room for the letters and their copies: counts of 1 and 1 give 3 * 3 = 9 sets.
  verts.reserve(letters * static_cast<std::size_t>((2 * columns + 1) * (2 * rows + 1)));
  std::size_t start = 0;
  for (int x = -columns; x <= columns; ++x) {
    for (int y = -rows; y <= rows; ++y) {
      // The middle of the grid is the place of the letters themselves.
      if (x == 0 && y == 0) continue;
      AddShadow(verts, start, start + letters,
                {effectDistance.x * static_cast<float>(x) / static_cast<float>(columns),
                 effectDistance.y * static_cast<float>(y) / static_cast<float>(rows)});
      start += letters;
    }
  }
}
