/*
 * Builds the outline from shifted copies of the mesh, placed ring by ring from the inside out
 * until the rings or the permitted copies run out.
 */
#include "core/widgets/CircleOutline.h"

#include <algorithm>
#include <cmath>
#include <numbers>

void CircleOutline::ModifyVertices(engine::Mesh& verts) const {
  const int rings = std::max(circleCount, 1), first = std::max(firstSample, 2);
  const int more = std::max(sampleIncrement, 1);
  // The sum of all rings, then the limit: 3 rings of 8, 9 and 10 make 3 * (16 + 2) / 2 = 27, cut
  // to 8, so the defaults fill just the innermost ring.
  int left = std::min(rings * (2 * first + more * (rings - 1)) / 2, kMaxTotalSamples);

  const std::size_t letters = verts.size();
  verts.reserve(letters * static_cast<std::size_t>(left + 1));
  const float spread = spreadMultiplier / static_cast<float>(rings);
  std::size_t start = 0;
  for (int ring = 1; ring <= rings && left > 0; ++ring) {
    const int points = first + more * (ring - 1);
    const float step = 2 * std::numbers::pi_v<float> / static_cast<float>(points);
    // Odd rings are turned by half a step, so that their copies do not all line up with those of
    // the next ring.
    const float turn = ring % 2 == 1 ? step / 2 : 0;
    for (int i = 0; i < points && left > 0; ++i, --left) {
      const float angle = turn + step * static_cast<float>(i), size = spread * static_cast<float>(ring);
      const float x = 2 * effectDistance.x * size * std::cos(angle);
      const float y = effectDistance.y * size * std::sin(angle);
      AddShadow(verts, start, start + letters, {x, y > 0 ? y * upBoost : y});
      start += letters;
    }
  }
}
