#pragma once

#include "obstacles/guns/Launcher.h"

// A crossbow on a tower. Two hits strip its covers; from then on each hit sends eight arrows in the shape of
// an arrowhead.
class ArrowTower : public Launcher {
 public:
  int arrowDir = 0;                      // 0 up, 1 right, 2 down, 3 left
  Look<SceneObject> direction;           // what turns
  std::vector<Look<Animator>> arrowAni;  // covers, in the order in which they come off

  void SetDirection(int dir);

 protected:
  int HitMax() const override;
  void ShowLoad() override;
  void AddArrowEffect() override;
  Steps Shoot() override;
};
