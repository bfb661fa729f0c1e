// What is charged, and then shoots.
#include "obstacles/Kinds.h"

void AddGunFamily(Kinds& kinds) {
  // Each of these moves into the file of its kind, once there is one.
  kinds.objectives.Add({.name = "RG", .icon = "obstacles/rocket_gun_red", .way = Way::AtOnce});
  kinds.objectives.Add({.name = "RG_B", .icon = "obstacles/rocket_gun_blue", .way = Way::AtOnce});
  kinds.objectives.Add({.name = "RG_G", .icon = "obstacles/rocket_gun_green", .way = Way::AtOnce});
  kinds.objectives.Add({.name = "RG_R", .icon = "obstacles/rocket_gun_red", .way = Way::AtOnce});
  kinds.objectives.Add({.name = "RG_P", .icon = "obstacles/rocket_gun_pink", .way = Way::AtOnce});
  kinds.objectives.Add({.name = "RG_Y", .icon = "obstacles/rocket_gun_yellow", .way = Way::AtOnce});
  kinds.objectives.Add({.name = "Birds", .icon = "obstacles/bird_blue", .way = Way::AtOnce});
  kinds.objectives.Add({.name = "ArrowTower", .icon = "obstacles/arrow_tower_2", .way = Way::AtOnce});
  kinds.objectives.Add({.name = "Fort", .icon = "obstacles/fort_cross", .way = Way::AtOnce});
}
