#pragma once

#include "engine/Engine.h"

// Sells one kind of booster for coins.
class ShopPropControl : public Component {
 public:
  void UpdateItemIcon(int index);  // its ITEM_ID
};
