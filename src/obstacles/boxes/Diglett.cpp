#include "obstacles/boxes/Diglett.h"

#include "board/Colors.h"
#include "board/Level.h"
#include "board/PoolManager.h"
#include "engine/World.h"
#include "engine/base/Random.h"
#include "engine/draw/Surroundings.h"
#include "obstacles/Kinds.h"
#include "obstacles/Tinted.h"
#include "pieces/Jewel.h"
#include "pieces/JewelColors.h"
#include "play/GameManager.h"
#include "state/config/ConfigurePaths.h"

using engine::Motion;

void Diglett::Init(int type) {
  curColor = type > 0
                 ? std::string(colors::kDealt[type - 1])
                 : PoolManager::current->GetRandomColor({}, GameManager::current->level->JewelTypes, false);
  hatPic->SetColor(curColor);
  debris.color = JewelTint(curColor);
}

// A piece that becomes a special names no colour, and has one all the same.
bool Diglett::Takes(const Hit& hit) {
  return hit.powerup != Hit::kMatch || hit.color2 == curColor ||
         (hit.jewel && hit.jewel->Object().tag == curColor);
}

Steps Diglett::Dive() {
  EyeAnim->Play("Diglett_in");
  co_await Seconds(EyeAnim->Length("Diglett_in"));
  ShowStage(1);
  anim->Play(TouchName);
}

Steps Diglett::LookAround() {
  while (true) {
    co_await Seconds(engine::random().show.Range(4.f, 7.f));
    if (_allowHit && engine::random().show.Chance(0.5f)) EyeAnim->Play("Diglett_eye");
  }
}

namespace {

void BuildMole(SceneObject& object) {
  static const engine::ClipTable hillClips = {
      {.name = "Diglett_hit", .length = 0.35, .motion = {Motion::Squash(0.3f), Motion::Glow(0.4f)}},
      clips::Touch()};
  static const engine::ClipTable moleClips = {
      {.name = "Diglett_eye", .length = 0.9, .motion = {Motion::Rock(7)}},
      {.name = "Diglett_in",
       .length = 0.4,
       .motion = {Motion::SlideOut({0, -0.9f})},
       .end = engine::AtEnd::Hide}};
  Diglett& mole = object.Add<Diglett>();
  mole.HitName = "Diglett_hit";
  SceneObject& burrow = BuildStaged(mole, {.pictures = {"obstacles/mole_burrow", "obstacles/mole_hill"},
                                           .clips = hillClips,
                                           .debris = {engine::Emitter::Stars},
                                           .hitSound = "HelmetSound"})
                            .AddChild("Burrow");
  burrow.Add<engine::ClipArea>().area = {-0.6f, -0.36f, 1.2f, 1};
  SceneObject& animal = AddPart(burrow, {.picture = "obstacles/mole", .order = -5}).Object();
  mole.EyeAnim = animal.Add<Animator>().Use(moleClips);
  mole.hatPic = AddTinted(animal, {"obstacles/helmet", {0, 0.03f}}, {Drawn(64, 33), 0.36f});
}

}  // namespace

void AddMoles(Kinds& kinds) {
  kinds.templates.Add(std::string(ConfigurePaths::Diglett()), BuildMole);
  kinds.objectives.Add({.name = "Helmet",
                        .icon = "ui/objective_helmets",
                        .aim = Aim::Block,
                        .token = {.picture = "ui/objective_helmet"},
                        .metEvent = std::string(EventNameConfig::EVENT_Diglett_FULL)});
  for (int type = 0; type <= 5; ++type) {
    kinds.items.Add({.name = "Diglett" + std::to_string(type),
                     .source = ConfigurePaths::Diglett(),
                     .code = 970,
                     .objective = {.name = "Helmet", .countedByKind = true},
                     .unbreakable = true,
                     .setUp = [type](Diglett& mole) { mole.Init(type); }});
  }
}
