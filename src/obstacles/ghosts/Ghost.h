#pragma once

#include "obstacles/Block.h"

namespace engine {
class Sprite;
}

// Sits on a piece and holds it: spiders, hair balls, ghosts.
class Ghost : public Component {
 public:
  int column = 0, row = 0;
  bool IsButterflyAttack = false;  // something flies to it
  bool neighbors = false;          // matches beside it hit it, too
  Look<engine::Sprite> HighLightObj;

  virtual void SetLocation(int _column, int _row) {
    column = _column;
    row = _row;
  }
  virtual void OnHit(int powerup) {}
  virtual void OnMove(MoveStep&) {}  // after each move of the player
};
