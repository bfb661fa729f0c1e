#pragma once

#include "obstacles/Crate.h"

// A bed of grass on two by two cells. Any hit mows a tuft; after the last one, brown leaves fall all around
// it.
class EleLawn : public Crate {
 public:
  float HitTime = 0.2f;         // no hit counts for so long after one, or at first
  float WaitCreatScene = 0.5f;  // until the leaves lie

  void SetHitCoolDown() override {}  // it keeps its own time

 protected:
  void Activated() override { CoolDown(HitTime); }
  bool Yields(const Hit&) override { return true; }
  void TakeHit(const Hit& hit) override;
};
