#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "core/Singleton.h"

// The silver-coin levels that can be entered from the map's nodes 40, 60 and so on to 160, in this order.
class SilverCoinData : public Singleton<SilverCoinData> {
 public:
  struct SilverCoin {
    int BoxId = 0;  // usable above this level
    int StartLev = 0;
    int BoxLevId = 0;   // the level it opens
    std::string Award;  // for winning it, once
    std::string Mark() const {
      return "silver_chest_opened_" + std::to_string(BoxId);
    }  // of that, in the store
  };
  std::vector<SilverCoin> SilverCoinList;
  SilverCoin Chosen;  // all have the same level: whose it is this time

  void LoadFromJson(std::string_view text);  // a text that cannot be read changes nothing
};
