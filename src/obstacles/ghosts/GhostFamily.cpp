// What haunts a cell above its piece.
#include "obstacles/Kinds.h"

void AddGhostFamily(Kinds& kinds) {
  // Each of these moves into the file of its kind, once there is one.
  kinds.objectives.Add({.name = "BlackGhost", .icon = "obstacles/ghost_black", .aim = Aim::Never});
  kinds.objectives.Add({.name = "PurpleGhost", .icon = "obstacles/ghost_purple"});
  kinds.objectives.Add({.name = "HairBall", .icon = "obstacles/hair_ball_1"});
  kinds.objectives.Add({.name = "HairBall2", .icon = "obstacles/hair_ball_2"});
  kinds.objectives.Add({.name = "Spider", .icon = "obstacles/spider_1"});
}
