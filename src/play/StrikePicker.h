#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "board/Cell.h"
#include "board/Grid.h"
#include "engine/Engine.h"

class Jewel;
class Level;

// Chooses what a flyer shall hit: what stands in the way of a fruit, then what the objectives need, then any
// special piece, then any piece. Whatever another flyer seeks already is left out, and what would not take
// its hit.
class StrikePicker {
 public:
  struct Target {
    Ref<SceneObject> object{};  // none: there is nothing to hit
    bool isBanana = false;      // it frees a fruit or a parrot
    bool keepsLeaves = false;   // the hit carries leaves along if the flyer does
  };

  explicit StrikePicker(const Level& level, const std::string& color = {});  // of the flyer
  Target Pick() const;

  std::string Objective() const;  // the open one that comes first

 private:
  // What a cell offers a flyer, and how much that is worth; 0: nothing.
  struct ButterflyTemp {
    Ref<SceneObject> hitObj{};
    int hitLevel = 0;
  };

  Target PickForFruit() const;
  Ref<SceneObject> PickPiece(std::string_view name) const;
  Ref<SceneObject> PickBlock(std::string_view name) const;
  Ref<SceneObject> PickLayer(std::string_view name) const;
  Ref<SceneObject> PickKind(std::string_view name) const;
  Ref<SceneObject> PickAnyPiece() const;
  Ref<SceneObject> InTheWay(const Jewel& fruit) const;
  bool Feels(int column, int row) const { return _feels.Get(column, row); }

  ButterflyTemp GetLeavesObj(Cell cell, int best) const;
  ButterflyTemp GetLeavesSpread(Cell cell, int best) const;
  ButterflyTemp ScoreWayToLeaves(Cell cell, int best) const;
  ButterflyTemp GetPenguin(Cell cell, int best) const;

  const Level& _level;
  Grid<bool> _feels;         // a flyer would harm something there
  std::vector<Cell> _order;  // drawn anew for each flyer
};
