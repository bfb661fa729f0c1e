#include "board/Level.h"
#include "core/effects/EffectManager.h"
#include "engine/draw/Particles.h"
#include "engine/draw/Sprite.h"
#include "hud/bar/Header.h"
#include "obstacles/BuildCrate.h"
#include "obstacles/Kinds.h"
#include "obstacles/floor/Leaves.h"
#include "obstacles/floor/LeavesSpread.h"
#include "pieces/EffectBuild.h"
#include "play/GameManager.h"

namespace {

constexpr int kFloorOrder = 0;  // pieces stand on it

void BuildLeaves(SceneObject& object, int layers) {
  constexpr const char* kPictures[] = {"obstacles/leaves", "obstacles/leaves_brown", "obstacles/leaves_pile"};
  AddPicture(object, kPictures[layers - 1], kFloorOrder);
  Leaves& leaves = object.Add<Leaves>();
  leaves.HitLives = layers;
  leaves.DestroyEffect = "Effects/LeavesTorn" + std::to_string(layers);
  leaves.iceEffect = "Effects/IceTorn";
}

// A few large bits in the colour of the layer that goes.
void BuildTorn(SceneObject& object, engine::Emitter emitter, engine::Color color) {
  engine::Particles& bits = effects::AddSpray(
      object, {.emitter = emitter, .count = 2, .life = 0.8f, .spread = 0.9f, .color = color, .size = 1.5f});
  bits.layer = engine::SortingLayer::GameBoard;
  bits.order = kShardOrder;
  object.Add<EffectManager>().TimeTotal = 1;
}

void AddTemplates(engine::Templates& templates) {
  templates.Add("UI/Play/Blocks/Leaves", [](SceneObject& object) { BuildLeaves(object, 1); });
  templates.Add("UI/Play/Blocks/BrownLeaves", [](SceneObject& object) { BuildLeaves(object, 2); });
  templates.Add("UI/Play/Blocks/PileLeaves", [](SceneObject& object) { BuildLeaves(object, 3); });
  for (const auto& [layers, rgb] : {std::pair("1", 0xc8f070u), {"2", 0xffa838u}, {"3", 0x38d0a8u}}) {
    templates.Add(std::string("Effects/LeavesTorn") + layers,
                  [color = engine::Color::Rgb(rgb)](SceneObject& object) {
                    BuildTorn(object, engine::Emitter::Leaves, color);
                  });
  }
  templates.Add("Effects/IceTorn", [](SceneObject& object) {
    BuildTorn(object, engine::Emitter::Shards, engine::Color::Rgb(0xb9ecff));
  });
  templates.Add("UI/Play/Blocks/LeavesSpread", [](SceneObject& object) {
    AddPicture(object, "ui/objective_leaves", kFloorOrder);
    object.Add<LeavesSpread>();
  });
}

void AddRows(ItemRegistry& items) {
  constexpr const char* kNames[] = {"Leaves", "BrownLeaves", "PileLeaves"};
  for (int i = 0; i < 3; ++i) {
    ItemRow row{.name = kNames[i],
                .source = {&GameManager::LeaveTemplates, i},
                .plane = Plane::Leaves,
                .code = WorkCode::IdOr(1),
                .objective = {"Leaves"}};
    if (i < 2) row.placed = [](Leaves& leaves) { leaves.SetDepth(); };
    items.Add(row);
  }
  // Under a chained piece. The chain comes with the piece.
  for (const auto& [name, layers] : {std::pair("LeavesChain", 1),
                                     {"BrownLeavesChain", 2},
                                     {"PileLeavesChain", 3},
                                     {"LeavesChainLock", 3},
                                     {"BrownLeavesChainLock", 3},
                                     {"PileLeavesChainLock", 3}}) {
    items.Add({.name = name,
               .source = {&GameManager::LeaveTemplates, layers - 1},
               .plane = Plane::Leaves,
               .code = 1,
               .objective = {"Leaves"}});
  }
  items.Add({.name = "LeavesSpread",
             .source = {&GameManager::LeaveSpreadTemplates},
             .plane = Plane::None,
             .placed = [](LeavesSpread& leaves, const ObstacleConfig& wish) {
               const auto [column, row] = wish.position;
               GameManager::current->level->SetLeavesSpreadLocation(true, column, row);
               leaves.SetLocation(column, row);
               if (Header::current) Header::current->UpdateLeavesSpreadNumber();
             }});
}

}  // namespace

void AddLeaves(Kinds& kinds) {
  AddTemplates(kinds.templates);
  AddRows(kinds.items);
  kinds.objectives.Add({.name = "Leaves",
                        .icon = "ui/objective_leaves",
                        .token = {.flies = false, .inFlight = &Level::GrassBallFly},
                        .isLayer = true,
                        .grownBy = "Lawn"});
  kinds.objectives.Add({.name = "BrownLeaves", .icon = "obstacles/leaves_brown"});
  kinds.objectives.Add({.name = "PileLeaves", .icon = "obstacles/leaves_pile"});
  kinds.objectives.Add({.name = "LeavesSpread", .icon = "ui/objective_leaves"});
}
