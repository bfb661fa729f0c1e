#include "engine/Templates.h"
#include "factory/ItemRegistry.h"
#include "obstacles/BuildCrate.h"
#include "obstacles/Items.h"
#include "obstacles/Templates.h"
#include "play/GameManager.h"

namespace {

const std::string kBlocks = "UI/Play/Blocks/";

// Over a piece or, as a layer, over an obstacle, which stays readable.
Crate& BuildChain(SceneObject& object) {
  Crate& chain = BuildCrate(
      object.Add<Crate>(), {.pictures = {"obstacles/chain"}, .shards = "effects/link", .order = kLayerOrder});
  chain.TouchName = "Chain";
  return chain;
}

void BuildLock(SceneObject& object) {
  Crate& lock =
      BuildCrate(object.Add<Crate>(),
                 {.pictures = {"obstacles/chain_lock"}, .shards = "effects/link", .order = kLayerOrder + 1});
  lock.TouchName = "ChainLock";
  Crate& chain = BuildChain(object.AddChild("Chain"));
  chain.Parent = object;
  lock.Child = chain.Object();
}

}  // namespace

void AddCrateTemplates(engine::Templates& templates) {
  for (const char* name : {"Chain", "ChainLayer"}) templates.Add(kBlocks + name, BuildChain);
  for (const char* name : {"ChainLock", "LockLayer"}) templates.Add(kBlocks + name, BuildLock);

  templates.Add(kBlocks + "Crate", [](SceneObject& object) {
    BuildCrate(object.Add<Crate>(), {.pictures = {"obstacles/crate"}}).AllowNeighborHit = true;
  });
  templates.Add(kBlocks + "HardRock", [](SceneObject& object) {
    BuildCrate(object.Add<Crate>(),
               {.pictures = {"obstacles/hard_rock_1", "obstacles/hard_rock_2", "obstacles/hard_rock_3"},
                .shards = "effects/stone"});
  });
}

void AddCrates(ItemRegistry& items) {
  const TemplateSource crate = {&GameManager::CrateTemplates, 0};
  const Objective counts = {"Crate"};
  items.Add({.name = "Crate", .source = crate, .code = 20, .objective = counts});
  items.Add({.name = "CrateChain", .source = crate, .layer = Layer::Chain, .code = 20, .objective = counts});
  items.Add(
      {.name = "CrateChainLock", .source = crate, .layer = Layer::Lock, .code = 20, .objective = counts});

  items.Add({.name = "HardRock1",
             .source = {&GameManager::HardRockTemplate},
             .z = -1,
             .lives = 1,
             .code = 44,
             .objective = {"HardRock"}});
}
