// Levels that ask for pieces.
#include <string>

#include "board/Colors.h"
#include "obstacles/Kinds.h"

void AddPieceObjectives(Kinds& kinds) {
  for (const std::string_view color : colors::kByPicture)
    kinds.objectives.Add({.name = std::string(color), .icon = "jewels/jewel_" + std::string(color)});
  kinds.objectives.Add({.name = "random", .icon = "jewels/shifting_white"});
}
