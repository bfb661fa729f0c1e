/*
 * Tints each vertex by its height between the lowest and highest of the mesh, replacing its former
 * colour and alpha.
 */
#include "core/widgets/GradientText.h"

#include <algorithm>

using engine::Lerp;
using engine::Vertex;

void GradientText::ModifyMesh(engine::Mesh& mesh) const {
  const auto [low, high] = std::ranges::minmax_element(mesh, {}, [](const Vertex& v) { return v.place.y; });
  // For an empty mesh both are the end, which must not be dereferenced.
  if (low == high) return;
  const float bottom = low->place.y, height = high->place.y - bottom;
  // A flat mesh would divide by zero below.
  if (height <= 0) return;
  const auto& from = bottomColor;
  const auto& to = topColor;
  for (Vertex& corner : mesh) {
    const float t = (corner.place.y - bottom) / height;
    corner.tint = {Lerp(from.r, to.r, t), Lerp(from.g, to.g, t), Lerp(from.b, to.b, t),
                   Lerp(from.a, to.a, t)};
  }
}
