#pragma once

struct LevelData;

// Levels 1 to 100.
class LevelFactory100 {
 public:
  static LevelData GetLevel(int levelNumber);
  static bool HasLayout(int levelNumber);
};
