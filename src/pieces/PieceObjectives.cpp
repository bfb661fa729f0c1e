// Levels that ask for pieces.
#include <string>

#include "obstacles/Kinds.h"

void AddPieceObjectives(Kinds& kinds) {
  for (const std::string color : {"blue", "red", "green", "pink", "yellow", "white"})
    kinds.objectives.Add({.name = color, .icon = "jewels/jewel_" + color});
  kinds.objectives.Add({.name = "random", .icon = "jewels/shifting_white"});
}
