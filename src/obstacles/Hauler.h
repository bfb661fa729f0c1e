#pragma once

#include <string>
#include <vector>

#include "obstacles/Staged.h"

// A head with a straight body. Each hit that counts hauls the body in by a cell, and frees the farthest one.
// `HitLives` are the cells that no hit has claimed yet.
class Hauler : public Staged {
 public:
  float timeMoveOneGird = 1;  // seconds
  Look<SceneObject> bodyRoot;

  void Init(int consecutiveId);  // the code of its body's cells

 protected:
  void Strike(const Hit& hit) override;
  virtual std::string SegmentPicture(bool isLast) const = 0;  // drawn as if the head were on its left
  virtual void OnPull(const Look<SceneObject>&) {}            // the segment that goes
  virtual Steps StartCollect() = 0;                           // nothing is left to haul

 private:
  void CheckDirection(Cell way, int consecutiveId);
  Steps CheckMove();
  Steps Pull();

  std::vector<Cell> bodyPosList;            // nearest to the head first,
  std::vector<Look<SceneObject>> bodyList;  // as their pictures
  Cell _way;                                // from the head along the body
  int _pullsOwed = 0;
  Running _work;
};
