#include "board/CellCodes.h"
#include "board/Level.h"
#include "engine/draw/Particles.h"
#include "engine/draw/Sprite.h"
#include "factory/MapCodes.h"
#include "factory/PlacePiece.h"
#include "hud/bar/Header.h"
#include "obstacles/BuildCrate.h"
#include "obstacles/Kinds.h"
#include "obstacles/Outline.h"
#include "obstacles/effects/Burst.h"
#include "obstacles/floor/Leaves.h"
#include "obstacles/floor/LeavesSpread.h"
#include "pieces/EffectBuild.h"
#include "pieces/Jewel.h"
#include "play/GameManager.h"

namespace {

void BuildLeaves(SceneObject& object, int layers) {
  constexpr const char* kPictures[] = {"obstacles/leaves", "obstacles/leaves_brown", "obstacles/leaves_pile"};
  AddPicture(object, kPictures[layers - 1], kFloorOrder);
  Leaves& leaves = object.Add<Leaves>();
  leaves.HitLives = layers;
  leaves.DestroyEffect = "LeavesTorn" + std::to_string(layers);
  leaves.iceEffect = "IceTorn";
}

void BuildSnow(SceneObject& object) {
  static const engine::ClipTable clips = {
      {.name = "Fall", .length = 0.35, .motion = {engine::Motion::FadeIn()}}};
  Leaves& snow = object.Add<Leaves>();
  snow.isSnow = true;
  snow.DestroyEffect = "SnowTorn";
  AddOutline(object, "snow", kFloorOrder, [](const Level& level, int column, int row) {
    const Ref<Leaves> other = level.GetLeavesAtLocation(column, row);
    return other && other->isSnow;
  });
  object.Add<Animator>().Use(clips, "Fall");
}

// A piece, although it is asked for like an item.
void PlaceDirt(const ObstacleConfig& wish) {
  constexpr int kDirt = 16;
  GameManager::current->level->setLevelMapCodeAtLocation(cell::kOpen, wish.position.Column,
                                                         wish.position.Row);
  const Ref<Jewel> dirt = TakePiece(*FindPieceOfCode(kDirt), kDirt, "blue");
  PutPiece(*dirt, wish.position);
  dirt->IsLanded = true;
}

// A few large bits in the colour of the layer that goes.
void BuildTorn(SceneObject& object, engine::Color color) {
  engine::Particles& bits = effects::AddSpray(object, {.emitter = engine::Emitter::Leaves,
                                                       .count = 2,
                                                       .life = 0.8f,
                                                       .spread = 0.9f,
                                                       .color = color,
                                                       .size = 1.5f});
  bits.layer = engine::SortingLayer::GameBoard;
  bits.order = kShardOrder;
  effects::LastFor(object, 1);
}

void AddTemplates(engine::Templates& templates) {
  templates.Add("UI/Play/Blocks/Leaves", [](SceneObject& object) { BuildLeaves(object, 1); });
  templates.Add("UI/Play/Blocks/BrownLeaves", [](SceneObject& object) { BuildLeaves(object, 2); });
  templates.Add("UI/Play/Blocks/PileLeaves", [](SceneObject& object) { BuildLeaves(object, 3); });
  for (const auto& [layers, rgb] : {std::pair("1", 0xc8f070u), {"2", 0xffa838u}, {"3", 0x38d0a8u}}) {
    templates.Add(std::string("Effects/LeavesTorn") + layers,
                  [color = engine::Color::Rgb(rgb)](SceneObject& object) { BuildTorn(object, color); });
  }
  AddBurst(templates, "IceTorn", {.bits = "effects/ice", .color = 0xc8f0ff, .count = 5, .reach = 0.8f});
  templates.Add("UI/Play/Blocks/LeavesSpread", [](SceneObject& object) {
    static const engine::ClipTable clips = {
        {.name = "Grow", .length = 0.3, .motion = {engine::Motion::FadeIn()}}};
    AddOutline(object, "meadow", kFloorOrder - 1, &Level::GetLeavesSpreadAtLocation);
    object.Add<Animator>().Use(clips, "Grow");
    object.Add<LeavesSpread>();
  });
  templates.Add("UI/Play/Blocks/Snow", BuildSnow);
  AddBurst(templates, "SnowTorn", {.bits = "effects/flake", .count = 5, .reach = 0.8f});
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
  items.Add({.name = "Snow",
             .source = "UI/Play/Blocks/Snow",
             .plane = Plane::Leaves,
             .code = WorkCode::IdOr(1),
             .objective = {"Snow"}});
  items.Add({.name = "Dirt", .instead = PlaceDirt});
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
  kinds.objectives.Add({.name = "LeavesSpread", .icon = "obstacles/meadow"});
  kinds.objectives.Add({.name = "Snow", .icon = "ui/objective_snow", .isLayer = true, .grownBy = "Snowman"});
}
