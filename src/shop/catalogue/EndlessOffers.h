#pragma once

#include <string_view>

#include "shop/rewards/Rewards.h"

// The week's chain of offers, taken strictly in order. A claim gives the goods and moves the chain on in one
// step; windows only show it afterwards.
class EndlessOffers {
 public:
  enum class Kind { Free, Video, Bought };
  static constexpr int kVideoOffer = 1;  // the one that a switch can give for a video

  static int Count();
  static Kind KindOf(int index);
  static std::string ProductOf(int index);  // of a bought one

  static int Current();
  static int IndexOf(std::string_view productId);  // -1: no offer sells it
  static Goods RewardOf(int index);

  static Goods ClaimFree(int index);                     // nothing unless it is the current one, and free
  static Goods ClaimBought(std::string_view productId);  // paid is given, current or not
};
