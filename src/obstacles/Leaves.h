#pragma once

#include "engine/Engine.h"

class Jewel;

// Lies on the floor under a piece: leaves, ice, snow, carpet. Clearing the piece tears off a layer.
class Leaves : public Component {
 public:
  enum class IceColor { None, Red, Blue, Pink, Green, Yellow, SucculentLand };

  IceColor iceColor = IceColor::None;
  int column = 0, row = 0;
  int HitLives = 1;

  virtual void SetLocation(int _column, int _row) {
    column = _column;
    row = _row;
  }
  virtual void OnHit(const Ref<Jewel>& jewel, int powerup, bool iseffecthit);
};
