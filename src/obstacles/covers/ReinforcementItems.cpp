#include "obstacles/BuildCrate.h"
#include "obstacles/Kinds.h"
#include "obstacles/covers/NoteCover.h"
#include "state/config/ConfigurePaths.h"

namespace {

void AddTemplates(engine::Templates& templates) {
  templates.Add(std::string(ConfigurePaths::Reinforce()), [](SceneObject& object) {
    Crate& cover = BuildCrate(
        object.Add<Crate>(),
        {.pictures = {"obstacles/reinforcement_1", "obstacles/reinforcement_2", "obstacles/reinforcement_3"},
         .shards = "effects/link",
         .sound = "ChainBreakSound",
         .order = kCoverOrder});
    cover.AllowNeighborHit = cover.IsReinforce = true;
  });
}

void AddRows(ItemRegistry& items) {
  for (int lives = 1; lives <= 3; ++lives) {
    items.Add({.name = "Reinforce" + std::to_string(lives),
               .source = ConfigurePaths::Reinforce(),
               .plane = Plane::Cover,
               .z = -1,
               .lives = lives,
               .objective = {"Reinforce"},
               .placed = [lives](Crate& cover) { NoteCover(cover, lives, 870, 872); }});
    items.Add({.name = "ReinforceNew_" + std::to_string(lives)});
  }
}

}  // namespace

void AddReinforcements(Kinds& kinds) {
  AddTemplates(kinds.templates);
  AddRows(kinds.items);
  kinds.objectives.Add({.name = "Reinforce", .icon = "obstacles/reinforcement_2", .aim = Aim::Block});
}
