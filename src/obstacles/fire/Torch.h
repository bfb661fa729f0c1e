#pragma once

#include "obstacles/Staged.h"
#include "obstacles/fire/Flames.h"

// Sets pieces beside it alight every fifth move in which no fire stirs. Only its switch puts it out; after
// that a blast breaks it.
class Torch : public Staged {
 public:
  int Code = 0;
  bool IsOn = true;
  Flame flame = Flame::Fire;
  int counter = 0;  // moves since it last tried
  int SpreadDelay = 5;
  Look<SceneObject> TorchOverlay, Smoke;  // while it burns, and afterwards

  void MoveSpread(int move);
  void TurnOn();
  void TurnOff();

 protected:
  bool Takes(const Hit& hit) override { return !IsOn && hit.powerup != Hit::kMatch; }
  void Strike(const Hit&) override { Break(); }

 private:
  void CountMove(int move);
  void SetLit(bool lit);
};
