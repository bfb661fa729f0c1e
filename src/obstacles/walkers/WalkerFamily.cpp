// What moves along a path.
#include "obstacles/Kinds.h"

void AddWalkerFamily(Kinds& kinds) {
  // Each of these moves into the file of its kind, once there is one.
  kinds.objectives.Add({.name = "Golf",
                        .icon = "obstacles/golf_ball",
                        .aim = Aim::Block,
                        .token = {.clip = "flyTarget_Position", .wait = 0.5f}});
  kinds.objectives.Add({.name = "Weeder", .icon = "obstacles/weeder", .aim = Aim::Block, .way = Way::AtOnce});
  kinds.objectives.Add({.name = "Icicle",
                        .icon = "obstacles/glutton_head",
                        .aim = Aim::Block,
                        .token = {.clip = "flyTarget_1_A2", .wait = 0.5f, .star = "flyTarget_1_A2"}});
}
