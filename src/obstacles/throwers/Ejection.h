#pragma once

#include <vector>

#include "board/Cell.h"
#include "engine/Engine.h"

// How obstacles throw things onto the board. All of it runs on the level's controller, so it outlives the
// thrower, and holds the board while something is in the air.

class DuckItems;

// Which plain pieces a volley replaces.
enum class Targets {
  Spread,     // all over the board
  Top,        // the highest ones, chained or not
  Unchained,  // any, on a cell that nothing else has claimed in this move
};

// Each item flies from where it is to a piece of its own, or to a free cell if there is none, and becomes
// what its code says. One that finds its place taken flies on; one that finds none at all waits, and the game
// goes on.
void Eject(const std::vector<Ref<DuckItems>>& items, Targets targets);

// --- For throwers with a landing of their own ---

constexpr double kEjectTime = 0.7;  // seconds in the air

// On a high arc, while its clip "Fly" plays. It hovers for a moment if the piece there is on its way out.
Steps FlyTo(Ref<SceneObject> item, Cell cell);

// Takes a jewel quietly off the cell, and answers whether a new piece may be put there now. Fruits, shells,
// countdown bombs and whatever is being swapped or cleared stay.
bool Vacate(Cell cell, bool underChain = false);

void ShowLanding(Cell cell);

// No piece falls into the cell while this lives.
class Reservation {
 public:
  explicit Reservation(Cell cell);
  Reservation(const Reservation&) = delete;
  ~Reservation();

 private:
  Cell _cell;
  int _code;  // that it had
};
