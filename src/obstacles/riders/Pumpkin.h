#pragma once

#include "engine/Engine.h"

// The first hit lights it, the second clears it. After a move without a hit its light goes out again.
class Pumpkin : public Component {
 public:
  Look<SceneObject> lev_1_Obj, lev_2_Obj;  // lit, and whole
  Look<Animator> ani;

  void OnHit();
  void Recovery() { Start(_MoveAround(), "_MoveAround"); }

 protected:
  void Activated() override;

 private:
  void ShowLit(bool lit);
  Steps PlayAppearAndThenIdle();
  Steps RandomIdleAnimationLoop();
  Steps _MoveAround();

  bool isOnHit = false;  // in this move
};
