#pragma once

#include "obstacles/Crate.h"

// Hangs over a cell. Pieces fall through it, but nobody can match them there. A dark one grumbles now and
// then, and the darkest drips.
class Clouds : public Crate {
 public:
  float IdleTime = 5;  // mean seconds between two chances to grumble
  int IdlePre = 50;    // in percent

  void OnTouchAni() override;

 protected:
  void Started() override;
  void ReinforceDestroyEffect(int level) override;

 private:
  Steps UpdateIdle();
  void Grumble() const;
};
