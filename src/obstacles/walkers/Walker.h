#pragma once

#include "obstacles/Staged.h"

// An obstacle on a path. Each hit buys it a step, and it takes them once the board has come to rest. While it
// owes any, the level isn't lost.
class Walker : public Staged {
 public:
  int moveCount = 0;      // steps owed
  bool busing = false;    // it takes them
  float jumpTime = 0.3f;  // of one
  int PathId = 0;         // 1 to 4

  bool Yields(const Hit&) override { return CanStep(); }

 protected:
  void Strike(const Hit& hit) override;
  virtual bool CanStep() const = 0;  // false: its path is broken or used up, and it owes nothing
  virtual Steps MoveNext() = 0;

  Cell At() const { return {column, row}; }
  void Occupy(Cell cell);  // the cell that it had stays closed, until:
  void Vacate(Cell cell);

 private:
  Steps Recovery();

  Running _walk;
};
