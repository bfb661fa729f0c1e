#pragma once

#include <array>
#include <string>

#include "obstacles/ghosts/Ghost.h"

// A ghost that nothing can aim at, and that only lines and bombs harm. Now and then it drifts across the
// board, and the jewel on which it settles becomes a butterfly.
class BlackGhost : public Ghost {
 public:
  int MaxNum = 4;  // it sets off after one move in so many
  bool HasSythe = true;
  std::array<std::string, 3> HitSounds;  // its end, the second hit, the first
  Look<Animator> Sythe;
  std::array<Look<SceneObject>, 3> SytheFires;

  void EnableSythe(bool enable);
  void EnableFire(int firelevel);  // 1 to 3; it only looks dangerous
  void OnHit(int powerup) override;
  void OnMove(MoveStep&) override;

 private:
  Steps MoveAround();
  void SetButterfly();
  void DropSythe();
};
