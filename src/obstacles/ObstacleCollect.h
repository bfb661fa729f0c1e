#pragma once

#include <string>

#include "obstacles/Counted.h"

// Names the objective towards which an obstacle or a piece counts: hints and flyers read it, and what leaves
// the board calls `Collect`. Hiding or replacing an object counts nothing.
class ObstacleCollect : public Component {
 public:
  std::string ObstacleName;
  bool countedByKind = false;  // its kind reports by itself, hit by hit

  bool Counts() const { return !countedByKind && !ObstacleName.empty(); }
  void Collect(const Counted& what = {});
};
