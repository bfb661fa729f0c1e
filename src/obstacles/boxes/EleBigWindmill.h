#pragma once

#include "obstacles/boxes/JarRack.h"

// A wheel among eight batteries. When the last one is charged it spins up, and a gust sweeps the whole board.
class EleBigWindmill : public JarRack {
 public:
  static constexpr double WaitBreak_eff = 0.8;  // seconds of spinning up
  Look<Animator> effAni;                        // of the wheel

  void SetColor(int colorType);  // 2: red and pink, 3: blue and green, 4: yellow; otherwise two each of four

 protected:
  void Complete(const JarInfo& jar) override;

 private:
  Steps PlayEndAni();
};
