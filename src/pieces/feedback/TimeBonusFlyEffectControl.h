#pragma once

#include "engine/Engine.h"

// Moves that a piece has brought fly to their counter.
class TimeBonusFlyEffectControl : public Component {
 public:
  Look<SceneObject> Add3, Add5;

  void FlyToTitle(int addMove);

 private:
  Steps Fly();
};
