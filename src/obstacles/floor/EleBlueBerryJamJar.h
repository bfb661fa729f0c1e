#pragma once

#include "obstacles/Crate.h"

// Loses its lid at the first hit. At the second it spills jam over the cells around it.
class EleBlueBerryJamJar : public Crate {
 public:
  float HitTime = 0.3f;     // no hit counts for so long after one, or at first
  float WaitCreatTime = 1;  // until the jam lies

  void SetHitCoolDown() override {}  // it keeps its own time

 protected:
  void Activated() override { CoolDown(HitTime); }
  bool Yields(const Hit&) override { return true; }
  void TakeHit(const Hit& hit) override;
};
