#pragma once

#include "engine/Engine.h"

// A marker on a piece: clearing it brings moves, or an item of a festival.
class TimeBonusControl : public Component {
 public:
  bool IsAddCollect = false;  // the item
  int AddMove = 5;

  void PlayDisapear();
};
