#pragma once

#include <vector>

#include "obstacles/walkers/Walker.h"

class Grass;

// One of two mowers at the ends of a path of grass. Each hit drives it a cell on. When they meet with all of
// it mown, they sweep the two columns or rows in which they stand.
class Weeder : public Walker {
 public:
  bool isComplete = false;  // the sweep is under way
  float turnTime = 0.3f;
  Look<SceneObject> RootObj;        // it looks to the right
  Look<SceneObject> sml_class_obj;  // the grass between it and a corner

  void Init(int pathId);
  using Walker::At;
  void TakePath(std::vector<Ref<Grass>> path, const Ref<Weeder>& other);  // its own end first

  // What its `Boulder` does with it.
  void WindUp();
  void Burst();
  void Collect();

 protected:
  bool CanStep() const override;
  Steps MoveNext() override;
  void UpdateGrassRender();

 private:
  std::vector<Cell> WayAhead() const;  // its own cell, the grass that stands, the other weeder
  void SetWeederLookAt();              // along its way, at once
  void WeederRotate(double seconds);

  std::vector<Ref<Grass>> PathGrassData;
  std::size_t nextIndex = 0;  // of the grass before it
  Ref<Weeder> _other;
  float _heading = 0;

 public:
  // --- Neither the game nor a tool calls these ---
  bool CanHint() const { return !busing && !IsButterflyAttack; }
};
