#pragma once

#include <string>

#include "engine/Engine.h"

// Lies under leaves and obstacles, over several cells, and is free when all of them are clear. A nest of
// butterflies is freed the same way.
class Penguin : public Component {
 public:
  int column = 0, row = 0;
  int penguinWidth = 1, penguinHeight = 1;
  float ButterflyBuff = 0;      // not 0: a butterfly rises from each cell, so many seconds after it is free
  Ref<SceneObject> penguinPic;  // flies to the counter
  std::string Break;            // an effect for each of its cells
  std::string HitSound;

  virtual void SetLocation(int _column, int _row);
  void CollectCheck();

 private:
  bool IsFree() const;
  void Fly();
};
