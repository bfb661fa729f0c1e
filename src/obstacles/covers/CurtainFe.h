#pragma once

#include "obstacles/covers/Curtain.h"

// A curtain of iron, of any size. It strains for a while before it bursts, and counts as "CurFe".
class CurtainFe : public Curtain {
 public:
  float waitFly = 2;  // seconds from the last arrival to the burst

 protected:
  void Started() override;
  Steps PlayFull() override;
};
