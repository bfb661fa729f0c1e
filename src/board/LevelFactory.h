#pragma once

#include <memory>

#include "engine/WorldValue.h"

class Level;

// Finds the board of a level by its number.
class LevelFactory {
 public:
  static inline engine::WorldValue<int> CurrentLevel{1};  // played now, or about to be
  static constexpr int TotalLevels = 4100;

  static std::shared_ptr<Level> GetLevel(int levelNumber);  // a number outside the catalogue is an error
};
