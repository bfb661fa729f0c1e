#pragma once

#include "pieces/Jewel.h"

// A clod that only falls straight down. Clods side by side look like one.
class Dirt : public Jewel {
 public:
  void OnHit(const JewelHit& hit) override;
  void OnLanded() override;
  void RefreshSprite() override;
  void AddShatterEffect() override;
};
