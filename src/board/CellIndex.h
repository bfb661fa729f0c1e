#pragma once

#include <array>
#include <vector>

#include "board/Level.h"
#include "engine/scene/Ref.h"

class Jewel;

// The pieces that are shown, by the cells they claim. Of several on one cell the first is the one that a walk
// through all pools, in their order, would meet first.
class CellIndex {
 public:
  using Pieces = std::vector<engine::Ref<Jewel>>;

  void Enter(Jewel& jewel);
  void Leave(Jewel& jewel);
  void Move(Jewel& jewel);  // to the cell that it claims now

  const Pieces& All() const { return _all; }                                           // in no order
  const Pieces& Others() const { return _others; }                                     // all but jewels
  const Pieces& At(int column, int row) const { return _lists[ListOf(column, row)]; }  // outside: all there

 private:
  static constexpr int kSide = Level::kMostColumns;
  static constexpr int kOutside = kSide * kSide;
  static int ListOf(int column, int row) {
    return column >= 0 && row >= 0 && column < kSide && row < kSide ? column * kSide + row : kOutside;
  }

  std::array<Pieces, kOutside + 1> _lists;
  Pieces _all, _others;
};
