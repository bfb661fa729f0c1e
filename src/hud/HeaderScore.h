#pragma once

#include "engine/Engine.h"
#include "engine/Math.h"

// What one hit brings.
struct Points {
  int addition = 0;
  engine::Vec3 location{};
  bool hidden = false;
  bool IsProcessMatchBomb = false;  // counted already
};

// The score in the top bar of a level.
class HeaderScore : public Component {
 public:
  static inline Current<HeaderScore> current;

  int score = 0;

  void AddScore(const Points& points);
  void AddScoreEnd(int addition);
};
