#pragma once

#include <vector>

#include "obstacles/Staged.h"

// A crag of two by two cells with three beryls in it. Three hits break one out, but after a move without a
// hit the rock closes again by a stage. One more hit breaks the empty crag.
class EleMine : public Staged {
 public:
  static constexpr int kEmpty = 4;
  int AllBelchCount = 3;
  int NowBelchCount = 0;  // beryls that are out
  int HitCount = 1;       // its stage
  std::vector<Look<SceneObject>> Beryls;

  void OnMove(MoveStep& step) override;
  void Recovery();

 protected:
  void Strike(const Hit& hit) override;

 private:
  bool isHit = false;  // since the last move
};
