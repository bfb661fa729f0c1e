#pragma once

#include <string_view>

#include "engine/base/Json.h"

// A save as it came from the cloud, with every value checked before any is used.
struct CloudCopy {
  enum class State {
    Empty,
    Sound,
    Damaged,
    Newer,  // of a later game than this one
  };

  State state = State::Empty;
  engine::Json save;  // its values, and the results of levels that travelled packed
  int openedLevel = 1;
  bool isOld = false;  // the whole save of a game that kept no results

  static CloudCopy Read(std::string_view text);
};
