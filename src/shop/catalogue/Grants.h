#pragma once

#include <optional>
#include <string_view>

#include "shop/catalogue/Products.h"
#include "shop/rewards/Rewards.h"

// What each product gives. It needs no window and no scene: popups are queued, and windows hear on the bus.
class Grants {
 public:
  static void Promise(const Product& offer, std::string_view reward);  // kept until it is granted
  static std::optional<Goods> ContentsOf(const Product& product);      // none: not known, so not to be sold
  static void PurchaserBack(const Product& product, const Goods& contents);
};
