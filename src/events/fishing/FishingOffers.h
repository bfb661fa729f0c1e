#pragma once

#include <string_view>

#include "shop/rewards/Rewards.h"

// Each round of the fishing contest sells all its remaining stages at once.
class FishingOffers {
 public:
  static Goods ContentsOf(std::string_view productId);
  static Goods ClaimBought(std::string_view productId);  // grants them, and ends the round
};
