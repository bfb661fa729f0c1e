#pragma once

#include "pieces/Jewel.h"

// A clod that only falls straight down. The first hit cracks it and the second clears it. Clods side by side
// look like one.
class Dirt : public Jewel {
 public:
  int HitPoints = 2;
  Look<SceneObject> Crack;

  void OnHit(const JewelHit& hit) override;
  void OnLanded() override;
  void RefreshSprite() override;
  void AddShatterEffect() override;

 protected:
  void Activated() override;

 private:
  bool HasDirtAt(int right, int up) const;
};
