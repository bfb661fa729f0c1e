#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "board/Cell.h"
#include "engine/Engine.h"

class Jewel;

// One hit on one cell. A caller names what differs.
struct Hit {
  Ref<Jewel> jewel{};
  bool neighborHit = false;
  int powerup = 0;                 // 0 match, 1 line, 2 area, 3 orb, 4 laser, 5 big bomb, 10 forced
  bool DirectDestruction = false;  // whatever its colour and neighbours
  int column = 0, row = 0;         // the cell that was hit
  std::string color2{};            // "", a colour, "orb", "nothit"
};

// What goes to the counter.
struct Counted {
  Ref<SceneObject> item{};  // none: the obstacle itself
  int count = 1;
  bool FlySelf = false;
};

// The grids in which things on a cell are entered.
enum class Plane { Block, Cover, Ghost, Leaves, Tile, Jam, Penguin, None };

// The cells of an obstacle.
struct Footprint {
  Plane plane = Plane::Block;
  int width = 1, height = 1;  // from its anchor to the right and up
  std::vector<Cell> cells{};  // in place of these two, for any other shape
};

// How an obstacle's object goes, once its cells are free.
struct Exit {
  enum class Way { Now, After, Clip, Boulder, Fly };
  Way way = Way::Now;
  float seconds = 0;
  std::string clip{};

  static Exit Now() { return {}; }
  static Exit After(float seconds) { return {.way = Way::After, .seconds = seconds}; }
  static Exit With(std::string clip) { return {.way = Way::Clip, .clip = std::move(clip)}; }
  static Exit ByBoulder() { return {.way = Way::Boulder}; }
  static Exit Flying() { return {.way = Way::Fly}; }  // to the counter
};

// After a move of the player each obstacle is asked once for every cell on which it stands.
struct MoveStep {
  int column = 0, row = 0;  // the cell
  int serial = 0;           // of the move
  bool fireMoved = false;   // some fire has begun a step: torches wait
};

// What board, pieces and controller know of an obstacle.
class Block : public Component {
 public:
  int column = 0, row = 0;     // the anchor, lower left
  void OnHit(const Hit& hit);  // the one door: nothing while leaving or cooling down
  virtual void SetHitCoolDown();
  virtual void OnTouchAni() {}
  virtual void OnMove(MoveStep&) {}

 protected:
  virtual void TakeHit(const Hit& hit) = 0;  // what this kind does with a hit that counts
  void Leave(Exit exit = Exit::Now());       // the only way off the board
  void Report(std::string_view objective, const Counted& what = {});
  Footprint footprint;

 private:
  bool _leaving = false;
  double _coolUntil = 0;
};
