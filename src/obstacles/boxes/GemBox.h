#pragma once

#include <array>

#include "obstacles/Crate.h"

// A box of gems on two by two cells. Each hit on one of them frees a gem.
class GemBox : public Crate {
 public:
  std::array<Look<SceneObject>, 10> GemList;  // the last one lies on top
  float hitCoolDownMax = 0.2f;                // of each cell
  Look<Animator> ShakeAni;
  Look<SceneObject> GemFlyEffect, GemBoxBreakEffect;

  void SetLevel(int lives, int leaves);  // 8 to 10 gems
  void ShowHit();
  Steps ShowClick();  // a ripple runs through its gems
  void OnTouchAni() override;

 protected:
  bool Yields(const Hit&) override { return true; }
  void TakeHit(const Hit& hit) override;

 private:
  int CellIndex(int _column, int _row) const;
  void ShowTopGem(int gem);
  Ref<SceneObject> Release(int gem);

  std::array<double, 4> _guardedUntil{};
  int hitIndex = 0;  // hits so far

 public:
  // --- Neither the game nor a tool calls these ---
  Steps ShowStartAni(int index);  // a gem steps out of the box and stays beside it
  Steps GemAniWait();             // until its cells take hits again
};
