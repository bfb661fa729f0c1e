#pragma once

#include <vector>

#include "obstacles/walkers/Walker.h"

class EleGolfHole;

// A golf ball rolls a cell towards its hole for each hit. It crushes jewels, trades places with a fruit, and
// bounces off all else, which it knocks.
class EleGolf : public Walker {
 public:
  static constexpr int kHoles = 2161;  // and its number: the code of a ball's hole

  void Init(int pathId);

 protected:
  bool CanStep() const override { return nextIndex + 1 < mapPathDatas.size(); }
  Steps MoveNext() override;
  void Destroyed() override;

 private:
  void SearchFromPoint();
  void CreatObj();
  bool IsHeadingFor(Cell cell) const { return CanStep() && mapPathDatas[nextIndex + 1] == cell; }

  Steps Meet(Ref<Block> obstacle, Cell target);
  Steps Roll(Cell target);
  Steps Bounce(Cell target);
  Steps CrushBelow();
  void DropInto(EleGolfHole& hole);

  std::vector<Cell> mapPathDatas;  // from where it began to its hole; empty if that way is broken
  std::size_t nextIndex = 0;       // where it stands
  std::vector<Look<SceneObject>> PathObjs;
};
