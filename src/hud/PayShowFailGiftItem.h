#pragma once

#include <string>

#include "engine/Engine.h"

// A card with a pack for those who have just lost.
class PayShowFailGiftItem : public Component {
 public:
  std::string payId;

  void GiftClick();
};
