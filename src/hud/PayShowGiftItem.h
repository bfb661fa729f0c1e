#pragma once

#include "engine/Engine.h"

// A card with a gift pack.
class PayShowGiftItem : public Component {
 public:
  int GiftId = 1;

  void Init(int id);
  void GiftClick();
};
