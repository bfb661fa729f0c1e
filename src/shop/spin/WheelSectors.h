#pragma once

#include <array>
#include <optional>
#include <span>
#include <string>

#include "core/bus/Value.h"

// A prize of a wheel, and its share of the draw.
struct WheelSector {
  static constexpr int kCoins = 9, kSpecial = 14;

  int IconId = 0;                  // an item, or kSpecial
  int Section1 = 0, Section2 = 0;  // from, and below
  std::string ItemList;

  bool IsLives() const { return IconId > kCoins && IconId < kSpecial; }
};

// The eight places of a wheel, clockwise from the top. A broken row leaves its place empty.
class WheelSectors {
 public:
  static constexpr int kCount = 8;
  static constexpr float kAngle = 360.f / kCount;

  static WheelSectors OfFirstWheel();
  static WheelSectors OfSecondWheel();
  static std::string GiftBarReward();

  const std::optional<WheelSector>& operator[](int slot) const {
    return targetList.at(static_cast<std::size_t>(slot));
  }
  // Of two sectors that hold the value, the later one. A range that ends at 100 is `wider` by so much.
  std::optional<int> SlotOf(int value, int wider = 0) const;

 private:
  void Place(const Row& row);

  std::array<std::optional<WheelSector>, kCount> targetList;
};
