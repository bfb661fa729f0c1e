// What goes only together with others of its kind.
#include "obstacles/Kinds.h"

void AddGroupFamily(Kinds& kinds) {
  // Each of these moves into the file of its kind, once there is one.
  kinds.objectives.Add({.name = "Puzzle", .icon = "obstacles/mystery"});
  kinds.objectives.Add({.name = "PuzzleNew", .icon = "obstacles/mystery", .way = Way::AtOnce});
  kinds.objectives.Add({.name = "Tortoise", .icon = "obstacles/tortoise"});
}
