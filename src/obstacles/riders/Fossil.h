#pragma once

#include "engine/Engine.h"

// Lies in a stone that only a blast opens. After that any hit frees it.
class Fossil : public Component {
 public:
  Look<SceneObject> fossilOuterObj;  // the stone
  Look<Animator> fossilHitAni;

  void OnHit(int level);  // the layers that are left
  void PlayDropAnim();

 protected:
  void Activated() override { fossilOuterObj->SetActive(true); }
};
