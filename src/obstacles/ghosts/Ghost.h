#pragma once

#include <optional>

#include "obstacles/Block.h"
#include "obstacles/effects/Debris.h"

namespace engine {
class Sprite;
}

// Sits on a piece and holds it, and wanders between the player's moves: spiders, hair balls, ghosts.
class Ghost : public Component {
 public:
  int column = 0, row = 0;
  int HitPoints = 1;
  float moveSpeed = 1;             // ways a second, however long they are
  bool IsButterflyAttack = false;  // something flies to it
  bool neighbors = false;          // matches beside it hit it, too
  bool isDestroyed = false, isMoving = false;

  Look<engine::Sprite> HighLightObj;  // its body,
  std::vector<std::string> Bodies;    // and the pictures of that by hit points, from the last one up
  Look<Animator> anim;
  Debris debris;

  virtual void SetLocation(int _column, int _row) {
    column = _column;
    row = _row;
  }
  virtual void OnHit(int powerup) {}
  virtual bool WouldTake(int powerup) const { return powerup == Hit::kLine || powerup == Hit::kBomb; }
  virtual void OnMove(MoveStep&) {}  // after each move of the player
  void SetHitPoints(int points);
  void OnTouchAni();
  std::optional<Cell> GetDestination() const;  // a free piece inside the board, off its own row and column

 protected:
  bool TakeTurnToBeHit();  // false: the last hit was too short ago
  void Hurt(std::string_view sound);
  void Explode(std::string_view sound);

  bool CanSetOff() const;
  static Steps WaitForCalm();
  void Occupy(Cell cell);  // at once; its picture follows with `Glide`
  Steps Glide();
  static void WakeBoard();  // another piece is free now, or there

 private:
  double LastHitTime = 0;
};
