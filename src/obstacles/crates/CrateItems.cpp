#include "obstacles/BuildCrate.h"
#include "obstacles/Kinds.h"
#include "play/GameManager.h"
#include "state/config/ConfigurePaths.h"

namespace {

const std::string kBlocks = "UI/Play/Blocks/";

// Chains lie over a piece or, as a layer, over an obstacle. What they hold stays readable.
constexpr const char *kOverPiece = "obstacles/chain", *kOverObstacle = "obstacles/chain_parcel";

Crate& BuildChain(SceneObject& object, const char* picture) {
  Crate& chain = BuildCrate(
      object.Add<Crate>(),
      {.pictures = {picture}, .shards = "effects/link", .sound = "ChainBreakSound", .order = kLayerOrder});
  chain.TouchName = "Chain";
  return chain;
}

void BuildLock(SceneObject& object, const char* chainPicture) {
  Crate& lock = BuildCrate(object.Add<Crate>(), {.pictures = {"obstacles/chain_lock"},
                                                 .shards = "effects/link",
                                                 .sound = "ChainBreakSound",
                                                 .order = kLayerOrder + 1});
  lock.TouchName = "ChainLock";
  Crate& chain = BuildChain(object.AddChild("Chain"), chainPicture);
  chain.Parent = object;
  lock.Child = chain.Object();
}

void AddTemplates(engine::Templates& templates) {
  templates.Add(kBlocks + "Chain", [](SceneObject& object) { BuildChain(object, kOverPiece); });
  templates.Add(kBlocks + "ChainLock", [](SceneObject& object) { BuildLock(object, kOverPiece); });
  templates.Add(kBlocks + "ChainLayer", [](SceneObject& object) { BuildChain(object, kOverObstacle); });
  templates.Add(kBlocks + "LockLayer", [](SceneObject& object) { BuildLock(object, kOverObstacle); });

  templates.Add(kBlocks + "Crate", [](SceneObject& object) {
    BuildCrate(object.Add<Crate>(), {.pictures = {"obstacles/crate"}}).AllowNeighborHit = true;
  });
  templates.Add(kBlocks + "HardRock", [](SceneObject& object) {
    BuildCrate(object.Add<Crate>(),
               {.pictures = {"obstacles/hard_rock_1", "obstacles/hard_rock_2", "obstacles/hard_rock_3"},
                .shards = "effects/stone",
                .sound = "StoneBreakSound"});
  });
  templates.Add(std::string(ConfigurePaths::SoftRock()), [](SceneObject& object) {
    Crate& rock =
        BuildCrate(object.Add<Crate>(),
                   {.pictures = {"obstacles/soft_rock_1", "obstacles/soft_rock_2", "obstacles/soft_rock_3"},
                    .shards = "effects/stone",
                    .sound = "StoneBreakSound"});
    rock.AllowNeighborHit = true;
    rock.SetLives(2, 0);
  });
}

void AddRows(ItemRegistry& items) {
  const ItemRow crate = {
      .name = "Crate", .source = {&GameManager::CrateTemplates, 0}, .code = 20, .objective = {"Crate"}};
  items.Add(crate);
  items.AddChained(crate);

  ItemRow rock = {.name = "HardRock",
                  .source = {&GameManager::HardRockTemplate},
                  .z = -1,
                  .code = 46,
                  .objective = {"HardRock"}};
  items.AddChained(rock);
  for (rock.lives = 1; rock.lives <= 3; ++rock.lives) {
    rock.name = "HardRock" + std::to_string(rock.lives);
    rock.code = 43 + rock.lives;
    items.Add(rock);
  }

  ItemRow soft = {
      .name = "SoftRock", .source = ConfigurePaths::SoftRock(), .code = 41, .objective = {"SoftRock"}};
  items.AddChained(soft);
  for (soft.lives = 1; soft.lives <= 2; ++soft.lives) {
    soft.name = "SoftRock" + std::to_string(soft.lives);
    soft.code = 39 + soft.lives;
    items.Add(soft);
  }

  // Over a piece, which stays.
  items.Add({.name = "Chain", .source = {&GameManager::ChainTemplates, 0}, .code = WorkCode::Id()});
  items.Add({.name = "ChainLock", .source = {&GameManager::ChainTemplates, 1}, .code = WorkCode::Id()});
  items.Add({.name = "Chain2", .source = {&GameManager::ChainBombTemplates, 0}, .code = WorkCode::Id()});
  items.Add({.name = "ChainLock2", .source = {&GameManager::ChainBombTemplates, 1}, .code = WorkCode::Id()});
}

}  // namespace

void AddCrates(Kinds& kinds) {
  AddTemplates(kinds.templates);
  AddRows(kinds.items);
  kinds.objectives.Add({.name = "Crate", .icon = "obstacles/crate", .aim = Aim::Block});
  kinds.objectives.Add({.name = "HardRock", .icon = "obstacles/hard_rock_3", .aim = Aim::Block});
  kinds.objectives.Add({.name = "SoftRock", .icon = "obstacles/soft_rock_3", .aim = Aim::Block});
}
