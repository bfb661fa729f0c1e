#pragma once

#include "obstacles/Crate.h"

// A roof over a cell, which only a blast breaks. It rattles while pieces fall below it.
class EleTile : public Crate {
 public:
  Look<Animator> anim;

  void OnTouchAni() override;

 protected:
  void Update() override;
  bool Yields(const Hit& hit) override { return hit.powerup != Hit::kMatch; }
  void TakeHit(const Hit& hit) override;
  void OnCellFreed(int _column, int _row) override;
};
