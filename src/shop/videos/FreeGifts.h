#pragma once

#include <string>

// The gift for a video on the map: a surprise every ten minutes or, where the switch says so, a few coins
// five times a day.
class FreeGifts {
 public:
  static constexpr const char* kVideo = "FreeGift";
  static constexpr const char* kCoins = "9#20";

  static int SecondsLeft();
  static int CoinVideosLeft();
  static std::string RewardFor(int roll);  // 0 to 99

  // The video was watched: GameData::FreeGift is given and counted, whatever has become of the window.
  static void Pay();
};
