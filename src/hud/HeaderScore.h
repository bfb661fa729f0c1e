#pragma once

#include "engine/Engine.h"

// The score in the top bar of a level.
class HeaderScore : public Component {
 public:
  static inline Current<HeaderScore> current;

  int score = 0;
};
