#pragma once

#include <vector>

#include "obstacles/Staged.h"

// A bomb with a straight belt of charges. Each special that hits it pulls one charge in, and with the last it
// blows up all around it. `HitLives` are the charges that no hit has claimed yet.
class EleBombMachine : public Staged {
 public:
  float timeMoveOneGird = 1;  // seconds
  Look<SceneObject> bodyRoot;

  void Init(int consecutiveId);  // the code of its belt's cells

 protected:
  bool Takes(const Hit& hit) override { return hit.powerup != 0; }
  void Strike(const Hit& hit) override;

 private:
  void AddBelt(Cell way, int consecutiveId);
  Steps Work();
  Steps Pull();
  Steps Explode();

  std::vector<Cell> bodyPosList;            // nearest to the bomb first,
  std::vector<Look<SceneObject>> bodyList;  // as their pictures
  Cell _way;                                // from the bomb along the belt
  int _pullsOwed = 0;
  Running _work;
};
