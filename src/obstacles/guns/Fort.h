#pragma once

#include "obstacles/guns/Launcher.h"

// A little castle. Every third hit makes it shoot like a special piece.
class Fort : public Launcher {
 public:
  enum Pattern { kAcross = 1, kUpward, kCross, kArea };
  int HitType = kAcross;
  int MaxHit = 3;

 protected:
  int HitMax() const override;
  void ShowLoad() override { ShowStage(HitLives); }
  void Reload() override { HitLives = MaxHit; }
  void AddArrowEffect() override;
  Steps Shoot() override;

 private:
  Steps ShootLines();
  Steps ShootArea();
};
