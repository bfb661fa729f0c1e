#pragma once

#include <array>

#include "board/Cell.h"

class Jewel;

// How fires, torches and purple ghosts set pieces alight.
enum class Flame {
  Fire,     // takes one neighbour
  Inferno,  // takes all of them
  Blaze,    // runs on from cell to cell
};

// For each kind of flame the number of the last move in which something happened to it.
class LastMoves {
 public:
  int& operator[](Flame flame) { return _moves[static_cast<int>(flame)]; }

 private:
  std::array<int, 3> _moves{-1, -1, -1};
};

// Whatever the flame, it spares orbs, countdown bombs, shells, dirt, and what is on its way.
bool CanBurn(const Jewel& piece);

// A fire takes the place of the piece, which counts for nothing.
void Ignite(Jewel& piece, Flame flame);

// To the plain pieces beside that cell, while the level is played. Answers how many have caught fire.
int SpreadFrom(Cell cell, Flame flame);
