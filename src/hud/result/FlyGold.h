#pragma once

#include "engine/Engine.h"

// A coin that flies to the purse.
class FlyGold : public Component {
 public:
  Look<Animator> animator;

  void ShowInit();
};
