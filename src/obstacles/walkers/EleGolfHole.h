#pragma once

#include "obstacles/Staged.h"

// The hole of a golf ball. No hit harms it; it counts and goes when a ball has dropped in.
class EleGolfHole : public Staged {
 public:
  bool IsTaken() const { return _isTaken; }
  void DieAnim();

 protected:
  bool Takes(const Hit&) override { return false; }
  void Strike(const Hit&) override {}

 private:
  Steps EndAnim();

  bool _isTaken = false;
};
