#pragma once

#include "obstacles/Crate.h"
#include "obstacles/fire/Flames.h"

// A crate that burns. Every fifth move it spreads to the pieces beside it, unless a fire of its kind was put
// out in that move, or has spread already.
class Fire : public Crate {
 public:
  Flame flame = Flame::Fire;
  int counter = 0;  // moves since it last tried
  int SpreadDelay = 5;

  void OnMove(MoveStep& step) override;

 protected:
  void Started() override;
  void OnCellFreed(int _column, int _row) override;

 private:
  Steps MoveSpread(int move);
  bool Spread();
  Steps BlazeSpread();
  void ShowHeat();
};
