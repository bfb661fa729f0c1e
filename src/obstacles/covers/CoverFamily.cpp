// What lies over pieces and obstacles.
#include "obstacles/Kinds.h"

void AddReinforcements(Kinds& kinds);

void AddCoverFamily(Kinds& kinds) {
  AddReinforcements(kinds);

  // Each of these moves into the file of its kind, once there is one.
  kinds.objectives.Add({.name = "Curtain", .icon = "obstacles/curtain", .way = Way::AtOnce});
  kinds.objectives.Add({.name = "CurFe", .icon = "obstacles/curtain", .token = {.clip = "FlyCurFe"}});
  kinds.objectives.Add({.name = "Clouds", .icon = "obstacles/cloud_1", .aim = Aim::Block});
  kinds.objectives.Add(
      {.name = "Tile", .icon = "obstacles/tile", .aim = Aim::Block, .token = {.clip = "flyTarget_Scale2"}});
}
