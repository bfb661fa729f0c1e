#pragma once

#include "obstacles/guns/Launcher.h"
#include "obstacles/guns/Sweep.h"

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
  Steps HitType1() { return ShootLines({kLeft, kRight}); }
  Steps HitType2() { return ShootLines({kDown, kUp}); }
  Steps HitType3() { return ShootLines({kLeft, kRight, kDown, kUp}); }
  Steps HitType4();
  Steps ShootLines(std::vector<Cell> ways);
};
