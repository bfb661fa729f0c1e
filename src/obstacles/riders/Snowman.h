#pragma once

#include "engine/Engine.h"

// The first hit takes its head. With the second it breaks, and snow falls on its cell and those around it.
class Snowman : public Component {
 public:
  float WaitCreatScene = 0.5f;      // until the snow lies
  Look<SceneObject> snowmanLevel2;  // its head
  Look<Animator> snowmanHitAni;

  void OnHit(int column, int row, int level);  // with the layers that are left

 protected:
  void Activated() override { snowmanLevel2->SetActive(true); }
};
