#pragma once

#include "engine/Engine.h"

// The splinters of an orb; it leaves more behind when it has made specials.
class ShatterEffectOrbControl : public Component {
 public:
  Look<SceneObject> ShowWithPopwer;

  void SetShow(int power) { ShowWithPopwer->SetActive(power != 0); }
};
