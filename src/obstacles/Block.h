#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "board/Cell.h"
#include "engine/Engine.h"
#include "obstacles/Counted.h"

class Jewel;

// One hit on one cell. A caller names what differs.
struct Hit {
  // What hits: the `powerup` here as in `CellHit` and `JewelHit`.
  enum By {
    kMatch = 0,
    kLine = 1,     // or a booster, a flyer and any other single blow
    kBomb = 2,     // or anything else that blasts an area
    kOrb = 3,      // on its own cell and beside it
    kForced = 10,  // takes a thing with all its lives
  };

  Ref<Jewel> jewel{};
  bool neighborHit = false;
  int powerup = kMatch;
  bool DirectDestruction = false;  // whatever its colour and neighbours
  int column = 0, row = 0;         // the cell that was hit
  std::string color2{};            // "", a colour, "orb", "nothit"
};

// The grids in which things on a cell are entered.
enum class Plane { Block, Cover, Ghost, Leaves, Penguin, None };

// The cells of an obstacle.
struct Footprint {
  Plane plane = Plane::Block;
  int width = 1, height = 1;  // from its anchor to the right and up
  std::vector<Cell> cells{};  // of the board, in place of these two, for any other shape
};

// How an obstacle's object goes, once its cells are free.
struct Exit {
  enum class Way { Now, After, Clip, Boulder, Fly };
  Way way = Way::Now;
  float seconds = 0;
  std::string clip{};  // of its own animator

  static Exit Now() { return {}; }
  static Exit After(float seconds) { return {.way = Way::After, .seconds = seconds}; }
  static Exit With(std::string clip) { return {.way = Way::Clip, .clip = std::move(clip)}; }
  static Exit ByBoulder() { return {.way = Way::Boulder}; }  // which frees the cells, too
  static Exit Flying() { return {.way = Way::Fly}; }         // to the counter
};

// When a move of the player counts, each obstacle is asked once for every cell on which it stands. The
// matches of the move hit later.
struct MoveStep {
  int column = 0, row = 0;  // the cell
  int serial = 0;           // of the move
  bool fireMoved = false;   // some fire has begun a step: torches wait
};

// What board, pieces and controller know of an obstacle. A kind writes `TakeHit` and calls `Leave`.
class Block : public Component {
 public:
  int column = 0, row = 0;     // the anchor, lower left
  void OnHit(const Hit& hit);  // the one door: nothing while leaving or cooling down
  // Would the hit change anything, once the obstacle rests? Whoever chooses a target asks this first.
  bool WouldTake(const Hit& hit) { return !_closed && Yields(hit); }
  bool TakesHits() const { return !_closed; }
  virtual void SetHitCoolDown() { CoolDown(0.2f); }
  virtual void OnTouchAni() {}
  virtual void OnMove(MoveStep&) {}

  virtual void SetLocation(int _column, int _row);
  void Enter(Footprint cells);  // on the board, at each of its cells
  std::vector<Cell> Cells() const;
  void FreeCells();  // only for a boulder: `Leave` does it for all others

 protected:
  virtual void TakeHit(const Hit& hit) = 0;         // what this kind does with a hit that counts,
  virtual bool Yields(const Hit&) { return true; }  // and whether that is anything a player can tell
  void Leave(Exit exit = Exit::Now());              // the only way off the board
  void Report(std::string_view objective, const Counted& what = {});
  void CoolDown(float seconds);                   // no hit counts meanwhile,
  void CloseToHits() { _closed = true; }          // or ever again: its end has begun
  bool FreeCell(Cell cell);                       // for those that shrink; false: it wasn't there any more
  static void WakeBoard();                        // pieces that rest don't notice that a cell is free
  virtual void OnCellFreed(int column, int row);  // what lies below may be free now
  Footprint footprint{.plane = Plane::None};      // layers never enter

 private:
  bool FreeAll();
  void Go(const Exit& exit);

  bool _closed = false, _left = false;
  double _coolUntil = 0;
};
