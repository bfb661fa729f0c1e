/*
 * Turns the letters one by one, as groups of four corners, and sets their middles on the circle.
 */
#include "spare/CircleText.h"

#include <cmath>

using engine::Vec2;

void CircleText::ModifyMesh(engine::Mesh& mesh) const {
  if (radius == 0) return;
  const float r = static_cast<float>(radius);
  for (std::size_t letter = 0; letter + 3 < mesh.size(); letter += 4) {
    const Vec2 middle = (mesh[letter].place + mesh[letter + 2].place) * 0.5f;
    // Distance along the line becomes an angle: with radius 100 and spaceCoff 1, x = 50 turns by
    // -0.5 radians, clockwise.
    const float turn = -middle.x * spaceCoff / r;
    const float c = std::cos(turn), s = std::sin(turn);
    for (std::size_t corner = letter; corner < letter + 4; ++corner) {
      const Vec2 from = mesh[corner].place - middle;
      mesh[corner].place = {from.x * c - from.y * s - r * s, from.x * s + from.y * c + r * c};
    }
  }
}
