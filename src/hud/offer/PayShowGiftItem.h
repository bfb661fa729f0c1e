#pragma once

#include <string>

#include "hud/offer/PayShowCard.h"

// A card with a gift pack.
class PayShowGiftItem : public PayShowCard {
 public:
  int GiftId = 1;

  static std::string ProductOf(int id);
  static bool IsForSale(int id);

  void Init(int id);
  void GiftClick();
};
