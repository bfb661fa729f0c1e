#include "board/CellIndex.h"

#include <algorithm>

#include "pieces/Jewel.h"

namespace {

bool ComesFirst(const Jewel& a, const Jewel& b) {
  return a.pool != b.pool ? a.pool < b.pool : a.poolSlot < b.poolSlot;
}

void Insert(CellIndex::Pieces& pieces, Jewel& jewel) {
  auto place = pieces.end();
  while (place != pieces.begin() && ComesFirst(jewel, **std::prev(place))) --place;
  pieces.insert(place, jewel);
}

void Erase(CellIndex::Pieces& pieces, const Jewel& jewel) {
  const auto place = std::find(pieces.begin(), pieces.end(), &jewel);
  if (place != pieces.end()) pieces.erase(place);
}

}  // namespace

void CellIndex::Enter(Jewel& jewel) {
  if (jewel.cellList >= 0 || jewel.poolSlot < 0) return;
  jewel.cellList = ListOf(jewel.column, jewel.row);
  Insert(_lists[jewel.cellList], jewel);
  if (jewel.pool != ::Pieces::jewels) Insert(_others, jewel);
  _all.emplace_back(jewel);
}

void CellIndex::Leave(Jewel& jewel) {
  if (jewel.cellList < 0) return;
  Erase(_lists[jewel.cellList], jewel);
  jewel.cellList = -1;
  if (jewel.pool != ::Pieces::jewels) Erase(_others, jewel);
  Erase(_all, jewel);
}

void CellIndex::Move(Jewel& jewel) {
  const int list = ListOf(jewel.column, jewel.row);
  if (jewel.cellList < 0 || jewel.cellList == list) return;
  Erase(_lists[jewel.cellList], jewel);
  jewel.cellList = list;
  Insert(_lists[list], jewel);
}
