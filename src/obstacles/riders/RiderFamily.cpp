// What falls like a piece, or rides on one.
#include "board/Level.h"
#include "obstacles/Kinds.h"

void AddRiderFamily(Kinds& kinds) {
  // Each of these moves into the file of its kind, once there is one.
  kinds.objectives.Add({.name = "Butterfly", .icon = "jewels/butterfly", .way = Way::AtOnce});
  kinds.objectives.Add({.name = "Darts", .icon = "jewels/dart", .way = Way::AtOnce});
  kinds.objectives.Add({.name = "Parrot",
                        .icon = "obstacles/parrot",
                        .aim = Aim::Block,
                        .token = {.effect = "ParrotEffect", .curved = true, .inFlight = &Level::ParrotFly}});
  kinds.objectives.Add({.name = "Snowman", .icon = "obstacles/snowman"});
  kinds.objectives.Add({.name = "Fossil", .icon = "obstacles/fossil"});
  kinds.objectives.Add(
      {.name = "Pumpkin", .icon = "obstacles/pumpkin", .token = {.clip = "flyTarget_Scale2"}});
  kinds.objectives.Add({.name = "SilverCoin",
                        .icon = "obstacles/silver_coin",
                        .token = {.clip = "SilverCoin", .effect = "SilverCoinEffect"},
                        .countsUp = true});
  kinds.objectives.Add(
      {.name = "GiftBox", .icon = "obstacles/gift_box", .token = {.clip = "flyTarget_Scale"}});
  kinds.objectives.Add({.name = "FeBox", .icon = "obstacles/gift_box"});
}
