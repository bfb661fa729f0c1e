#pragma once

#include <string>

#include "obstacles/ghosts/Ghost.h"

// Steps to a neighbouring piece after every move, and doesn't turn back while there is another way.
class Crawler : public Ghost {
 public:
  void MakeOneHitPoint() { SetHitPoints(1); }
  void OnHit(int powerup) override;
  void OnMove(MoveStep&) override;
  std::optional<Cell> GetDestination2() const;

 protected:
  virtual bool IsPinned() const { return false; }
  virtual void OnLeft(Cell) {}

 private:
  Steps MoveAround();

  Cell lastPosition{-1, -1};
};

// Anything harms it.
class HairBall : public Crawler {
 public:
  bool WouldTake(int) const override { return true; }
};

// Only lines and bombs harm it. It spins a web over each piece that it leaves.
class Spider : public Crawler {
 public:
  std::string MoveLeave;  // the item; empty: none
  std::string WebCreateSound;

 protected:
  bool IsPinned() const override;
  void OnLeft(Cell cell) override;
};
