#pragma once

#include "pieces/Jewel.h"

// A piece that climbs after each move and leaves at the bottom, as fruits do.
class Parrot : public Jewel {
 public:
  bool isMove = false;  // by itself
  bool IsHit = false;

  void PlayDropAnim();
  Steps CheckAnimationComplete();
  Steps ParrotEventHandle();  // its part after a move
  void OnHit(const JewelHit& hit) override;
};
