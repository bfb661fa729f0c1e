#include "pieces/looks/Entrance.h"

#include "pieces/Jewel.h"

void Entrance::Through(Cell cell, Jewel& piece) {
  const Ref<Entrance> known = piece.Get<Entrance>();
  Entrance& entrance = known ? *known : piece.Object().Add<Entrance>();
  entrance._piece = piece;
  entrance._cell = cell;
}

void Entrance::Enter(engine::DrawScope& scope) const {
  constexpr float kRim = 0.57f, kAround = 4;  // from the middle of a cell
  if (!_piece || _piece->IsSwipe || _piece->row > _cell.Row) return;
  const float above = Object().Position().y - static_cast<float>(_cell.Row);
  if (above > 0) scope.Clip({-kAround, -kAround, 2 * kAround, kAround + kRim - above});
}
