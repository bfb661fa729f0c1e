#include "board/Level.h"
#include "engine/World.h"
#include "engine/base/Random.h"
#include "obstacles/BuildCrate.h"
#include "obstacles/Kinds.h"
#include "pieces/Jewel.h"
#include "play/GameManager.h"

namespace {

const std::string kBlocks = "UI/Play/Blocks/";

// Chains lie over a piece or, as a layer, over an obstacle. What they hold stays readable.
constexpr const char *kOverPiece = "obstacles/chain", *kOverObstacle = "obstacles/chain_parcel";

// Fruit, lily pads and specials join no match that would free them, so one beside their chain does.
class PieceChain : public Crate {
  bool FeelsNeighbors() const override {
    const Ref<Jewel> piece = GameManager::current->level->GetJewel(column, row);
    return AllowNeighborHit || (piece && (!piece->IsMatchable() || piece->PowerUp != Jewel::kPlain));
  }
};

template <class Chain = Crate>
Crate& BuildChain(SceneObject& object, const char* picture) {
  Crate& chain = BuildCrate(
      object.Add<Chain>(),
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

// Whatever plain obstacle chance will have.
void PlaceMystery(const ObstacleConfig& wish) {
  constexpr const char* kNames[] = {"Crate",
                                    "CrateChain",
                                    "CrateChainLock",
                                    "Fire",
                                    "FireChain",
                                    "FireChainLock",
                                    "Inferno",
                                    "InfernoChain",
                                    "InfernoChainLock",
                                    "SoftRock1",
                                    "SoftRock2",
                                    "SoftRockChain",
                                    "SoftRockChainLock",
                                    "HardRock1",
                                    "HardRock2",
                                    "HardRock3",
                                    "HardRockChain",
                                    "HardRockChainLock",
                                    "Blaze",
                                    "BlazeChain",
                                    "BlazeChainLock"};
  const int drawn = engine::random().board.Range(0, static_cast<int>(std::size(kNames)));
  GameManager::current->AddItem({.name = kNames[drawn], .position = wish.position});
}

void AddCrateTemplates(engine::Templates& templates) {
  templates.Add(kBlocks + "Chain", [](SceneObject& object) { BuildChain<PieceChain>(object, kOverPiece); });
  templates.Add(kBlocks + "ChainLock", [](SceneObject& object) { BuildLock(object, kOverPiece); });
  templates.Add(kBlocks + "ChainLayer", [](SceneObject& object) { BuildChain(object, kOverObstacle); });
  templates.Add(kBlocks + "LockLayer", [](SceneObject& object) { BuildLock(object, kOverObstacle); });

  templates.Add(kBlocks + "Crate", [](SceneObject& object) {
    BuildCrate(object.Add<Crate>(), {.pictures = {"obstacles/crate"}}).AllowNeighborHit = true;
  });
  templates.Add(kBlocks + "Web", [](SceneObject& object) {
    BuildCrate(object.Add<Crate>(), {.pictures = {"obstacles/web"},
                                     .shards = "effects/thread",
                                     .sound = "WebTearSound",
                                     .order = kLayerOrder})
        .AllowNeighborHit = true;
  });
}

void AddCrateRows(ItemRegistry& items) {
  const ItemRow crate = {
      .name = "Crate", .source = {&GameManager::CrateTemplates, 0}, .code = 20, .objective = {"Crate"}};
  items.Add(crate);
  items.AddChained(crate);

  // Over a piece, which stays.
  items.Add({.name = "Chain", .source = {&GameManager::ChainTemplates, 0}, .code = WorkCode::Id()});
  items.Add({.name = "ChainLock", .source = {&GameManager::ChainTemplates, 1}, .code = WorkCode::Id()});
  items.Add({.name = "Chain2", .source = {&GameManager::ChainBombTemplates, 0}, .code = WorkCode::Id()});
  items.Add({.name = "ChainLock2", .source = {&GameManager::ChainBombTemplates, 1}, .code = WorkCode::Id()});
  items.Add({.name = "Web", .source = kBlocks + "Web", .code = 15, .objective = {"Web"}});

  items.Add({.name = "Mystery", .instead = PlaceMystery});
}

}  // namespace

void AddCrates(Kinds& kinds) {
  AddCrateTemplates(kinds.templates);
  AddCrateRows(kinds.items);
  kinds.objectives.Add({.name = "Crate", .icon = "obstacles/crate", .aim = Aim::Block});
  kinds.objectives.Add({.name = "Web", .icon = "obstacles/web", .aim = Aim::Block});
}
