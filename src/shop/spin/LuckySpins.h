#pragma once

#include <optional>

#include "shop/spin/WheelSectors.h"

// The rules of both wheels. A spin is drawn, paid for, counted and owed in the frame in which it begins; the
// window only turns to what was drawn.
class LuckySpins {
 public:
  enum class Price { Free, Video, Coins };
  struct Spin {
    int slot = 0;
    int owed = 0;  // of OwedRewards; 0: the sector is empty
  };

  static constexpr const char* kVideo = "LuckySpin";

  static void CheckDay();
  static int SpinsToday();
  static int CoolDown();  // seconds until the next video
  static void StartCoolDown();

  // --- The first wheel: a free spin, four for videos, and a gift for having taken all five ---
  static constexpr int kSpinsForGift = 5;
  static bool IsDayUsedUp();
  static bool IsGiftDue();
  static Spin SpinFirstWheel(const WheelSectors& sectors);
  static int ClaimGift();  // owed

  // --- The second wheel: a free spin, then videos or coins; luck grows until the jackpot is certain ---
  static constexpr int maxCount = 20;  // the spin at which it is
  static bool HasFreeSpin();
  static int TurnCost();
  static float Luck();  // 0 to 1
  static std::optional<Spin> SpinSecondWheel(const WheelSectors& sectors,
                                             Price price);  // none: not to be had
};
