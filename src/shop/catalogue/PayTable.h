#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "shop/rewards/Rewards.h"

// A pack of coins, or a gift pack, of "DB/paymentdb".
struct PayRow {
  int payId = 0;
  std::string itemId;  // the product
  std::string payMoney;
  int getGold = 0;
  int getAddGoldPer = 0;
  std::string itemName;  // a key
  Goods items;           // beside the coins
  int collect = 0;       // items of the festival, while it runs
  bool isGift = false;

  Goods Contents() const;  // the coins first
  bool IsBought() const;   // a gift pack is sold once
  void MarkBought() const;
};

class PayTable {
 public:
  static std::vector<PayRow> CoinPacks();
  static std::vector<PayRow> GiftPacks();
  static std::optional<PayRow> Find(std::string_view itemId);
};
