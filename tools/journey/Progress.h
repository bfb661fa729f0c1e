#pragma once

#include <string_view>

class Diary;

// Sees to it that the player gets on: levels and results never go back, and some input always leads on.
class Progress {
 public:
  explicit Progress(Diary& diary) : _diary(diary) {}

  void Check();  // after a frame
  void CheckResults();
  void Excuse();  // the player wasn't trying just now

  bool IsAtDeadEnd() const { return _isAtDeadEnd; }
  int LevelsBegun() const { return _levelsBegun; }

 private:
  void FollowLevel();
  void DeadEnd(std::string_view what);

  Diary& _diary;
  int _opened = 0;
  int _levelsBegun = 0;
  unsigned long _level = 0;  // the id of its controller
  long _state = 0;           // changes with every move and every point
  long _lastMove = 0, _lastWindow = 0;
  bool _isAtDeadEnd = false;
};
