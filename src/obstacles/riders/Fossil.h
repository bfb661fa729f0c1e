#pragma once

#include "engine/Engine.h"

// Lies in a stone. Only blasts open the last layer.
class Fossil : public Component {
 public:
  void OnHit(int column, int row, int level, bool isEffectHit);
  void PlayDropAnim();
};
