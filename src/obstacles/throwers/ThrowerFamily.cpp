// What throws things onto other cells.
#include "board/Level.h"
#include "obstacles/Kinds.h"

void AddThrowerFamily(Kinds& kinds) {
  // Each of these moves into the file of its kind, once there is one.
  kinds.objectives.Add({.name = "RubberDuck",
                        .icon = "obstacles/duck",
                        .aim = Aim::Block,
                        .token = {.curved = true, .inFlight = &Level::RubberDuckFly}});
  kinds.objectives.Add({.name = "Sunflower", .icon = "obstacles/sunflower", .aim = Aim::Block});
  kinds.objectives.Add({.name = "Thicket",
                        .icon = "obstacles/bush",
                        .aim = Aim::Block,
                        .token = {.clip = "FT_Fly", .wait = 0.5f}});
  kinds.objectives.Add({.name = "SilverDoll", .icon = "obstacles/doll_silver", .aim = Aim::Block});
  kinds.objectives.Add({.name = "GoldenDoll", .icon = "obstacles/doll_gold", .aim = Aim::Block});
  kinds.objectives.Add({.name = "ColdCola", .icon = "obstacles/cola_cold", .aim = Aim::Block});
  kinds.objectives.Add({.name = "Feather",
                        .icon = "jewels/feather",
                        .aim = Aim::Block,
                        .token = {.clip = "Feather_fiy", .wait = 0.2f, .effect = "FeatherEffect"}});
  kinds.objectives.Add({.name = "FeatherPillow", .icon = "obstacles/pillow_3", .aim = Aim::Block});
}
