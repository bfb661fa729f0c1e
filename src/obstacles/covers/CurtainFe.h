#pragma once

#include "obstacles/covers/Curtain.h"

// A curtain of iron, of any size. It strains for a while before it bursts, and counts as "CurFe".
class CurtainFe : public Curtain {
 public:
  float waitFly = 2;  // seconds from the last arrival to the burst

 protected:
  void Started() override;
  Steps PlayFull() override;

 public:
  // --- Neither the game nor a tool calls these ---
  // By how many degrees a corner of the frame, or a piece of its edge, is turned in a curtain of x by y
  // cells.
  static int GetCornerRotation(int i, int j, int x, int y) {
    return i == 0 ? (j == 0 ? 0 : 270) : j == 0 ? 90 : 180;
  }
  static int GetEdgeRotation(int i, int j, int x, int y) {
    return j == 0 ? 0 : i == x - 1 ? 90 : j == y - 1 ? 180 : 270;
  }
};
