#pragma once

#include <vector>

#include "obstacles/covers/Drape.h"

// A roller shutter over a rectangle of cells. Each blast that reaches it rolls it up by a row.
class WindowBlind : public Drape {
 public:
  int windowBlandWidth = 0, windowBlandHeight = 0;
  int localCurHeight = 0;                      // rows that are free
  float Jumptime = 0.25f;                      // seconds that a row takes
  bool isHit = false;                          // it is rolling, and other hits are lost
  std::vector<Look<SceneObject>> windowlists;  // its slats, the lowest first

  void SetSize(int width, int height);  // and hangs it up
  void OnTouchAni() override;

 protected:
  bool Yields(const Hit& hit) override { return !hit.neighborHit; }
  void TakeHit(const Hit& hit) override;

 private:
  void AddSlats();
  Steps OnHitHandle();
  void DestoryHandle();
};
