#pragma once

#include <vector>

#include "obstacles/Staged.h"

// A chest of two by two cells. Only specials break its lock and open its lid; then each hit takes one of its
// six bars of gold, and after the last it bursts.
class EleCoffer : public Staged {
 public:
  static constexpr int kOpen = 2, kEmpty = 8;
  int HitCount = 0;                        // 0: lock, 1: lid, then the bars
  std::vector<Look<SceneObject>> Trophys;  // the bars, from the top

  void SetLevel(int lives, int leaves);  // 8: locked

 protected:
  bool Takes(const Hit& hit) override { return hit.powerup != Hit::kMatch || HitCount >= kOpen; }
  void Strike(const Hit& hit) override;

 private:
  void ShowChest();
  Steps Burst();
};
