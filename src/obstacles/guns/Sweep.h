#pragma once

#include <functional>
#include <vector>

#include "board/Cell.h"
#include "engine/Engine.h"

class Jewel;

// One way of a shot that runs along a row or a column.
struct Arm {
  Cell step;
  bool carriesLeaves = false;

  bool Reaches(const Jewel& piece) const;  // one that rests, or falls into its way
};
inline constexpr Cell kDown{0, -1}, kUp{0, 1}, kLeft{-1, 0}, kRight{1, 0};

// A shot from a gun, a bird or a fort to the edges of the board.
struct Sweep {
  Cell from;  // not hit itself
  std::vector<Cell> ways = {kDown, kUp, kLeft, kRight};
  double pace = 0;  // seconds a cell; 0: as fast as a line piece
  std::function<void(Arm& arm, Cell cell)> strike;
};

// Nothing falls meanwhile, or pieces would drop out of its way. Arms carry leaves if their start has some.
Steps Run(Sweep sweep);

// The piece that a shot meets on a cell. None: it hits the cell, as it does when a ghost shields the piece.
Ref<Jewel> ExposedPiece(Cell cell);

// The piece, or else the cell as `Hit::By` says.
void Blast(Cell cell, int powerup, bool carriesLeaves);
