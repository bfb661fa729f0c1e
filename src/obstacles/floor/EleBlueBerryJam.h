#pragma once

#include "obstacles/Crate.h"

// Jam over a cell. Any hit wipes it off.
class EleBlueBerryJam : public Crate {
 public:
  void SetShowAnim();  // it has just come here
  void OnTouchAni() override;

 protected:
  bool Yields(const Hit&) override { return true; }
  void TakeHit(const Hit& hit) override;
  void OnCellFreed(int _column, int _row) override;
};
