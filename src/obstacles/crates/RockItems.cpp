// A match beside it breaks a soft rock; a hard one wants a blast. Boulders fall apart into four of their
// sort.
#include "obstacles/BuildCrate.h"
#include "obstacles/Kinds.h"
#include "obstacles/crates/Boulder.h"
#include "obstacles/crates/OverLeaves.h"
#include "play/GameManager.h"
#include "state/config/ConfigurePaths.h"

namespace {

Crate& BuildStone(SceneObject& object, std::string_view picture, int lives, bool isSoft) {
  Crate& stone = BuildCrate(
      object.Add<Crate>(),
      {.pictures = PicturesByLives(picture, lives), .shards = "effects/stone", .sound = "StoneBreakSound"});
  stone.AllowNeighborHit = isSoft;
  return stone;
}

void AddHardRocks(Kinds& kinds) {
  kinds.templates.Add("UI/Play/Blocks/HardRock",
                      [](SceneObject& object) { BuildStone(object, "hard_rock", 3, false); });
  ItemRow rock = {.name = "HardRock",
                  .source = {&GameManager::HardRockTemplate},
                  .z = -1,
                  .code = 46,
                  .objective = {"HardRock"}};
  kinds.items.AddChained(rock);
  for (rock.lives = 1; rock.lives <= 3; ++rock.lives) {
    rock.name = "HardRock" + std::to_string(rock.lives);
    rock.code = 43 + rock.lives;
    kinds.items.Add(rock);
    for (int layers = 1; layers <= 3; ++layers) {
      rock.code = 1010 + 100 * layers + rock.lives;
      kinds.items.Add(OverLeaves(rock, layers));
    }
  }
  kinds.objectives.Add({.name = "HardRock", .icon = "obstacles/hard_rock_3", .aim = Aim::Block});
}

void AddSoftRocks(Kinds& kinds) {
  for (const std::string_view path : {ConfigurePaths::SoftRock(), ConfigurePaths::SoftRockIce()}) {
    kinds.templates.Add(std::string(path),
                        [](SceneObject& object) { BuildStone(object, "soft_rock", 3, true).SetLives(2, 0); });
  }
  const ItemRow soft = {
      .name = "SoftRock", .source = ConfigurePaths::SoftRock(), .code = 41, .objective = {"SoftRock"}};
  kinds.items.AddChained(soft);
  for (int lives = 1; lives <= 2; ++lives) {
    ItemRow rock = soft;
    rock.name += std::to_string(lives);
    rock.lives = lives;
    rock.code = 39 + lives;
    kinds.items.Add(rock);
  }
  for (int layers = 1; layers <= 3; ++layers) {
    ItemRow rock = OverLeaves(soft, layers);
    rock.source = ConfigurePaths::SoftRockIce();
    kinds.items.AddChained(rock);
    const std::string name = rock.name;
    rock.z = -1;
    for (rock.lives = 1; rock.lives <= 3; ++rock.lives) {
      rock.name = name + std::to_string(rock.lives);
      rock.code = 1000 + 100 * layers + rock.lives;
      kinds.items.Add(rock);
    }
  }
  kinds.objectives.Add({.name = "SoftRock", .icon = "obstacles/soft_rock_3", .aim = Aim::Block});
}

void AddBoulder(Kinds& kinds, bool isSoft) {
  const std::string sort = isSoft ? "Soft" : "Hard";
  const std::string path(isSoft ? ConfigurePaths::SoftBoulder() : ConfigurePaths::HardBoulder());
  kinds.templates.Add(path, [sort, isSoft](SceneObject& object) {
    Crate& boulder = BuildStone(object, isSoft ? "boulder_soft" : "boulder_hard", 2, isSoft);
    boulder.BreakNewEffect->Object().SetLocalScale(1.4f);
    boulder.AddDust = true;
    object.Add<Boulder>().Replacement = sort + "Rock1";
  });
  kinds.items.Add({.name = sort + "Boulder",
                   .source = path,
                   .size = {2, 2},
                   .code = isSoft ? 52 : 54,
                   .objective = {.name = sort + "Rock", .all = 4, .countedByKind = true}});
}

void AddAngryOnes(Kinds& kinds) {
  kinds.templates.Add(std::string(ConfigurePaths::AngryWall()),
                      [](SceneObject& object) { BuildStone(object, "angry_wall", 2, true); });
  kinds.templates.Add(std::string(ConfigurePaths::AngryRock()),
                      [](SceneObject& object) { BuildStone(object, "angry_rock", 3, true); });
  kinds.items.Add({.name = "AngryWall", .source = ConfigurePaths::AngryWall(), .lives = 2, .code = 75});
  const ItemRow rock = {.name = "AngryRock", .source = ConfigurePaths::AngryRock(), .lives = 3, .code = 76};
  kinds.items.Add(rock);
  kinds.items.AddChained(rock);
}

}  // namespace

void AddRocks(Kinds& kinds) {
  AddHardRocks(kinds);
  AddSoftRocks(kinds);
  AddBoulder(kinds, true);
  AddBoulder(kinds, false);
  AddAngryOnes(kinds);
}
