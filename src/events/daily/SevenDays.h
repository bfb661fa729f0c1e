#pragma once

#include <string>
#include <string_view>

// One gift a day, out of a round of seven. Days without a visit neither move the round on nor begin it anew.
class SevenDays {
 public:
  static constexpr int kDays = 7;
  static constexpr std::string_view kTaken = "string_seven_day_taken";  // in the store: 1 until midnight

  static std::string_view RewardOf(int day);  // 1 to 7

  static std::string Stamp();  // today's
  static bool CanGet();
  static int Day();  // the day after a claim is the next of the round

  // In the frame in which the reward becomes owed. A video that doubles it may end after midnight.
  static void MarkClaimed(std::string_view day = Stamp());
};
