#pragma once

#include <string_view>

#include "engine/Engine.h"

// Rewarded videos, for the windows that offer one. Before there are adverts none is ever ready.
class Videos {
 public:
  static bool IsReady();
  static bool MayCome();  // false: waiting is of no use, for want of consent or of a network
  static bool IsPlaying();
  static void Request();
  static bool Show(std::string_view tag);  // the tag says what it pays; false: none is ready
  // Until the one that plays is over, what it pays has come, and the next is ready: then an offer that rests
  // meanwhile comes back, unless it was paid.
  static Steps OneIsOver();
};
