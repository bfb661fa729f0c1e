#pragma once

#include <array>
#include <string>
#include <string_view>

#include "shop/rewards/Rewards.h"

// A chapter of three extra levels with a chest at its end.
class HardLevel {
 public:
  static constexpr int kLevels = 3, kMostStars = 3 * kLevels;

  int id = 0;
  int openlevel = 0;  // the opened level that unlocks it
  std::string number;
  std::string numberb;
  std::string levellist;  // three level numbers: "12:21:24"
  std::string award;
  int boxType = 0;  // the chest's picture
  std::array<int, 3> star{};
  int isGet = 0;  // 1: the chest is taken
  Goods paid;     // by the chest, and still to be shown

  int Stars() const { return star[0] + star[1] + star[2]; }
  int LevelsPassed() const { return star[2] > 0 ? 3 : star[1] > 0 ? 2 : star[0] > 0 ? 1 : 0; }
  bool IsChestDue() const { return star[2] > 0 && isGet == 0; }
  bool HasThreeLevels() const;
  std::size_t PlaceOf(int level) const;  // among its three; the first, if it isn't one of them

  void SetLocalData(int anId, int openLevel, std::string_view aNumber, std::string_view aNumberb,
                    std::string_view levels, std::string_view anAward, int box);
  // `stars` is "3:2:0", `taken` "0" or "1". False, and nothing changes, when they are no such texts.
  bool SetServerData(std::string_view stars, std::string_view taken);
};
