// Levels that ask for pieces.
#include <string>

#include "obstacles/Kinds.h"

void AddPieceObjectives(Kinds& kinds) {
  for (const std::string color : {"blue", "red", "green", "pink", "yellow", "white"})
    kinds.objectives.Add({.name = color, .icon = "jewels/jewel_" + color});
  kinds.objectives.Add({.name = "random", .icon = "jewels/jewel_white"});
  kinds.objectives.Add({.name = "lilipad", .icon = "jewels/lily_pad"});
  kinds.objectives.Add({.name = "lilipad2", .icon = "jewels/lily_pad_hard"});
  kinds.objectives.Add({.name = "lilipad3", .icon = "jewels/lily_pad_strong"});
  kinds.objectives.Add({.name = "Fruit", .icon = "jewels/fruit"});
}
