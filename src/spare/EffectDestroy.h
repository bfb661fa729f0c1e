#pragma once

#include "engine/Engine.h"

// Removes its object when a clip or a button says so.
class EffectDestroy : public Component {
 public:
  void DestorySelf() { Object().Destroy(); }
};
