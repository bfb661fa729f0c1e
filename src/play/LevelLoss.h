#pragma once

#include "engine/Engine.h"

// What a lost level costs. It is taken once, when the level is lost: the board that slides away and the
// windows after it only tell of it.
class LevelLoss : public Component {
 public:
  static bool IsStillPossible();  // the level is neither won nor lost nor left

  void Take();
  bool EndsRace() const { return _endsRace; }  // of the volcano

 private:
  bool _isTaken = false;
  bool _endsRace = false;
};
