#pragma once

#include "engine/Engine.h"

// The splinters of an orb; it leaves more behind when it has made specials.
class ShatterEffectOrbControl : public Component {
 public:
  void SetShow(int power);
};
