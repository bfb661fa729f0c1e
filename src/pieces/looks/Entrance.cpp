/*
 * Hides the part of a new piece that is still above the rim of its first cell. Through marks the
 * piece, and Above gives the height left, for both the clipping and PlaceOf.
 */
#include "pieces/looks/Entrance.h"

#include <algorithm>

#include "pieces/Jewel.h"

void Entrance::Through(Cell cell, Jewel& piece) {
  // A piece that has come this way before keeps its one Entrance, with new values.
  const Ref<Entrance> known = piece.Get<Entrance>();
  Entrance& entrance = known ? *known : piece.Object().Add<Entrance>();
  entrance._piece = piece;
  entrance._cell = cell;
}

engine::Vec3 Entrance::PlaceOf(const Jewel& piece) {
  const Ref<Entrance> entrance = piece.Get<Entrance>();
  const float above = entrance ? entrance->Above() : 0;
  return piece.Object().Position() - engine::Vec3(0, above);
}

float Entrance::Above() const {
  // Swiped pieces and those now in a higher row are shown whole.
  if (!_piece || _piece->IsSwipe || _piece->row > _cell.Row) return 0;
  return std::max(0.f, Object().Position().y - static_cast<float>(_cell.Row));
}

void Entrance::Enter(engine::DrawScope& scope) const {
  constexpr float kRim = 0.57f, kAround = 4;  // from the middle of a cell
  const float above = Above();
  // The piece's own height cancels out: for row 8 the cut stays at 8.57, whether it is at 8.6 or
  // 8.2.
  if (above > 0) scope.Clip({-kAround, -kAround, 2 * kAround, kAround + kRim - above});
}
