#pragma once

#include <string_view>

#include "obstacles/fire/Flames.h"
#include "obstacles/ghosts/BlackGhost.h"

// A ghost that throws fire. After one in three of the moves in which it stays, it winds up a fireball, and a
// piece somewhere on the board burns. A line or a bomb that hits it meanwhile spoils the throw.
class PurpleGhost : public BlackGhost {
 public:
  bool isThrowingFlame = false;
  Look<engine::Sprite> Fireball;  // in its hand; small, until it winds up

  void SetFlame(Flame flame, std::string_view picture);
  void OnHit(int powerup) override;
  void OnMove(MoveStep& step) override;
  Steps ThrowFlame();

 private:
  Steps Attack();
  Steps Hurl(Cell target);
  void StopFlame();
  void ShowSmoke() const;

  Flame _flame = Flame::Fire;
};
