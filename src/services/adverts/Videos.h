#pragma once

#include <string_view>

// Rewarded videos, for the windows that offer one. Before there are adverts none is ever ready.
class Videos {
 public:
  static bool IsReady();
  static bool MayCome();  // false: waiting is of no use, for want of consent or of a network
  static bool IsPlaying();
  static void Request();
  static bool Show(std::string_view tag);  // the tag says what it pays; false: none is ready
};
