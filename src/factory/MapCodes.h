#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "pieces/Pieces.h"

// What the codes of a level's maps and droppers stand for. Many put an item on the cell, many a piece, some
// both.

// --- Items ---

// What comes to the cell after the item.
enum class Then {
  Nothing,
  Jewel,
  JewelIfFilled,  // in levels that begin with a full board
  Dirt,
};

struct ItemOfCode {
  std::string name;
  int id = -1;  // what it leaves in the map, if it leaves that to others
  Then then = Then::Nothing;
};
std::optional<ItemOfCode> FindItemOfCode(int code);  // none: the code stands for a piece, if anything

// --- Pieces ---

struct PieceOfCode {
  struct Codes {
    int first, last;
    constexpr Codes(int only) : first(only), last(only) {}  // NOLINT
    constexpr Codes(int from, int to) : first(from), last(to) {}
    constexpr bool Has(int code) const { return first <= code && code <= last; }
  };
  enum Kind { Plain, Random, Orb };  // of a jewel
  enum Power { None, LyingLine, StandingLine, TurningLine, Bomb };
  enum Lock { Open, Chain, ChainLock };

  Codes codes;
  Pieces pool = Pieces::jewels;
  Kind kind = Plain;
  bool ownColor = false;  // the last digit tells it: 3 blue, 4 green, 5 red, 6 pink, 7 yellow, 8 white
  int points = 0;         // hits that its shell takes; 0: as the pools have it
  Power power = None;
  int mapCode = 0;  // what the map says from then on; 0: what it says already

  // What lies over it, and comes first.
  int leaves = 0;  // layers for the first code, one more for each that follows
  Lock lock = Open;
  bool allCovers = false;       // by code: chain, lock, leaves, these with chain and lock, two layers...
  std::string_view cover = {};  // something else, by name
  bool waitsForLeaves = false;  // in levels that begin with an empty board it comes once the leaves have gone
  bool onAnyCell = false;       // whatever stands there
};
const PieceOfCode* FindPieceOfCode(int code);   // in a map
const PieceOfCode& PieceOfDrop(int code);       // from a dropper; what it doesn't know is a plain jewel
const PieceOfCode* FindPieceOfThrow(int code);  // from an obstacle; none: it means what it means in a map
