#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "shop/rewards/Rewards.h"

// What the player has claimed and not yet taken. Add it in the frame that marks the claim: both reach the
// disk together, and whatever happens next, it is paid exactly once.
class OwedRewards {
 public:
  struct Entry {
    int id = 0;
    Goods goods;  // random cards are drawn already
    EnumAll::OutputType source = EnumAll::OutputType::none;
    bool doubled = false;
  };

  static int Add(std::string_view reward, EnumAll::OutputType source);  // gives its id
  static void Double(int id);                                           // once; the video was watched
  static Goods Settle(int id);                                          // nothing the second time

  static std::vector<Entry> All();  // the oldest first
  static std::optional<Entry> Find(int id);
};
