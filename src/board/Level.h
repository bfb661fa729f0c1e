#pragma once

// The board of one level.
class Level {
 public:
  int LevelNumber = 0;
  int DifficultyLevelGrade = 0;  // 1 or more: a hard level
  bool ShowHint = false;
};
