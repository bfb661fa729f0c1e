#pragma once

#include "engine/Engine.h"

// Sells the season's pass.
class SeasonBuyControl : public Component {
 public:
  void ShowOpenBtn(int type);  // 0: to be bought; 1: the player has it
};
