// What holds things and gives them up hit by hit.
#include "obstacles/Kinds.h"

void AddGemBoxes(Kinds& kinds);

void AddBoxFamily(Kinds& kinds) {
  AddGemBoxes(kinds);

  // Each of these moves into the file of its kind, once there is one.
  kinds.objectives.Add(
      {.name = "FishTank", .icon = "obstacles/fish", .aim = Aim::Block, .way = Way::Carried});
  kinds.objectives.Add({.name = "ColorJar", .icon = "obstacles/colour_jar", .aim = Aim::Block});
  kinds.objectives.Add(
      {.name = "Battery", .icon = "obstacles/battery", .aim = Aim::Block, .way = Way::AtOnce});
  kinds.objectives.Add({.name = "GoldBrick", .icon = "obstacles/gold_bar", .aim = Aim::Block});
  kinds.objectives.Add(
      {.name = "Beryl", .icon = "obstacles/beryl", .aim = Aim::Block, .token = {.offset = {0, 1}}});
  kinds.objectives.Add({.name = "Mine", .icon = "obstacles/mine_1"});
  kinds.objectives.Add({.name = "BombBox", .icon = "obstacles/bomb_machine", .aim = Aim::Block});
  kinds.objectives.Add({.name = "Drinks",
                        .icon = "obstacles/drink",
                        .aim = Aim::Block,
                        .token = {.clip = "flyTarget_Position", .wait = 0.5f, .offset = {-0.4f, -1}}});
  kinds.objectives.Add({.name = "Macaron",
                        .icon = "obstacles/macaron",
                        .aim = Aim::Block,
                        .token = {.clip = "flyTarget_Scale3", .wait = 0.2f}});
  kinds.objectives.Add({.name = "Helmet", .icon = "obstacles/helmet", .aim = Aim::Block});
  kinds.objectives.Add(
      {.name = "Glowworm",
       .icon = "obstacles/glowworm",
       .aim = Aim::Block,
       .token = {.clip = "Glowworm_Fly", .wait = 0.2f, .effect = "GlowwormEffect", .curved = true},
       .metEvent = "EVENT_GlowwormPlayDieAnim"});
  kinds.objectives.Add({.name = "WaterLily", .icon = "obstacles/water_lily_3", .aim = Aim::Block});
}
