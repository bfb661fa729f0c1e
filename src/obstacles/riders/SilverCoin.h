#pragma once

#include "engine/Engine.h"

// A coin that the player keeps: any hit collects it.
class SilverCoin : public Component {
 public:
  void OnHit();
};
