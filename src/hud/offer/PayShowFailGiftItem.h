#pragma once

#include <string>

#include "hud/offer/PayShowCard.h"

struct FailShopConfigData;

// A card with a pack for those who have just lost.
class PayShowFailGiftItem : public PayShowCard {
 public:
  std::string payId;

  void Init(const FailShopConfigData& pack);
  void GiftClick();
};
