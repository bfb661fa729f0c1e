// What lies under the pieces, and what spreads it.
#include "obstacles/Kinds.h"

void AddLeaves(Kinds& kinds);

void AddFloorFamily(Kinds& kinds) {
  AddLeaves(kinds);

  // Each of these moves into the file of its kind, once there is one.
  kinds.objectives.Add({.name = "Snow", .icon = "regions/snow_full", .isLayer = true, .grownBy = "Snowman"});
  kinds.objectives.Add({.name = "Carpet", .icon = "regions/clay_full", .isLayer = true});
  kinds.objectives.Add({.name = "Lawn",
                        .icon = "obstacles/lawn_5",
                        .aim = Aim::Block,
                        .token = {.clip = "flyTarget_IceDragon", .effect = "FlyLawnEffect"}});
  kinds.objectives.Add({.name = "BlueBerryJam",
                        .icon = "regions/jam_full",
                        .aim = Aim::Block,
                        .isLayer = true,
                        .grownBy = "BlueBerryJamJar"});
  kinds.objectives.Add({.name = "BlueBerryJamJar", .icon = "obstacles/jam_jar_2", .aim = Aim::Block});
  kinds.objectives.Add(
      {.name = "Succulent", .icon = "obstacles/succulent", .aim = Aim::Block, .way = Way::AtOnce});
  kinds.objectives.Add(
      {.name = "SucculentLand", .icon = "regions/succulent_full", .aim = Aim::Block, .isLayer = true});
  kinds.objectives.Add({.name = "Penguin", .icon = "obstacles/penguin", .way = Way::Carried});
}
