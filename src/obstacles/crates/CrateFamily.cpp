// What stands on a cell until it has been hit often enough.
#include "obstacles/Kinds.h"

void AddCrates(Kinds& kinds);
void AddColorCrates(Kinds& kinds);

void AddCrateFamily(Kinds& kinds) {
  AddCrates(kinds);
  AddColorCrates(kinds);

  // Each of these moves into the file of its kind, once there is one.
  kinds.objectives.Add({.name = "Skull", .icon = "obstacles/skull_1", .aim = Aim::Block});
  kinds.objectives.Add(
      {.name = "BirdCage", .icon = "obstacles/bird_cage_1", .aim = Aim::Block, .way = Way::Carried});
  kinds.objectives.Add({.name = "Fox", .icon = "obstacles/fox_3", .aim = Aim::Block});
  kinds.objectives.Add({.name = "Strongbox", .icon = "obstacles/safe_2", .aim = Aim::Block});
  kinds.objectives.Add(
      {.name = "Snake", .icon = "obstacles/snake_01", .aim = Aim::Block, .way = Way::Carried});
  kinds.objectives.Add(
      {.name = "Flower",
       .icon = "obstacles/flower",
       .aim = Aim::Block,
       .token = {.clip = "flyTarget_Flower", .star = "Flower_star", .effect = "FlyFlowerEffect"}});
  kinds.objectives.Add({.name = "Web", .icon = "obstacles/web", .aim = Aim::Block});
  kinds.objectives.Add({.name = "BigWindmill", .icon = "obstacles/windmill", .way = Way::AtOnce});
}
