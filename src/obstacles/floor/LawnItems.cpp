#include "hud/bar/FlyTargetControl.h"
#include "obstacles/BuildCrate.h"
#include "obstacles/Kinds.h"
#include "obstacles/effects/Burst.h"
#include "obstacles/floor/EleLawn.h"
#include "state/config/ConfigurePaths.h"

void AddLawns(Kinds& kinds) {
  kinds.templates.Add(std::string(ConfigurePaths::Lawn()), [](SceneObject& object) {
    BuildCrate(object.Add<EleLawn>(), {.pictures = PicturesByLives("lawn", 5)}).HitSound = "LawnMowSound";
  });
  AddBurst(kinds.templates, "Break_Flows",
           {.bits = "effects/petal", .color = 0xffd6ff, .count = 8, .reach = 1.5f});
  AddBurst(kinds.templates, "Break_Grass_1",
           {.bits = "effects/blade", .color = 0xb8f070, .count = 8, .reach = 1.5f});
  AddBurst(kinds.templates, "Break_Box",
           {.bits = "effects/splinter", .color = 0xf5962a, .count = 7, .reach = 2.4f});
  kinds.items.Add(
      {.name = "Lawn", .source = ConfigurePaths::Lawn(), .size = {2, 2}, .code = 54, .objective = {"Lawn"}});
  kinds.templates.Add("Effects/FlyLawnEffect", [](SceneObject& object) {
    BuildOwnToken(object, "obstacles/lawn_5", "flyTarget_IceDragon", 0.3);
  });
  kinds.objectives.Add({.name = "Lawn",
                        .icon = "obstacles/lawn_5",
                        .aim = Aim::Block,
                        .token = {.clip = "flyTarget_IceDragon", .wait = 0.3f, .effect = "FlyLawnEffect"}});
}
