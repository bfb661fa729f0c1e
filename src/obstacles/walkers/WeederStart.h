#pragma once

#include "obstacles/walkers/Weeder.h"

class Level;

// The weeder at the beginning of a path. When all stands, it puts the grass in order for both.
class WeederStart : public Weeder {
 public:
  static constexpr int kHeads = 2171, kTails = 2181;  // and the number of a path: their codes

  // Before the board is built. Some levels have two heads of a number, and a route between them.
  static void SowRoutes(Level& level);
  void StartGame();

 private:
  std::vector<Ref<Grass>> FindGrass() const;
};
