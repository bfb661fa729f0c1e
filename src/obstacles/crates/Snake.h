#pragma once

#include <string>

#include "obstacles/Block.h"

namespace engine {
class Sprite;
}

// Lies coiled on up to two by three cells. Each hit takes a ring off its tail, and it gives up its cells from
// the top down.
class Snake : public Block {
 public:
  static constexpr int kStages = 12;

  int HitPoints = 0;  // the stage that it has reached
  std::string HitSound;
  Look<engine::Sprite> picture;
  Look<Animator> clips;

  void SetLevel(int level);  // so many rings are left; it takes the cells that they need
  void SetHitCoolDown() override {}
  void OnTouchAni() override;

 protected:
  bool Yields(const Hit&) override { return true; }
  void TakeHit(const Hit& hit) override;

 private:
  void ShowStage();
  void BreakEffect(int breakId);
};
