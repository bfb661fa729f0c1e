#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "state/EnumAll.h"

// What tables, shops and events give, as text: "9#100:0#1" is 100 coins and a hammer.
class RewardString {
 public:
  struct Entry {
    EnumAll::ITEM_ID item;
    int count;
  };

  // Reads all of it before anything is granted. An entry that cannot be read is left out and logged.
  static std::vector<Entry> Read(std::string_view text);
  static bool IsSound(std::string_view text);  // it has entries, and each gives something
  static std::string Write(const std::vector<Entry>& entries);
};
