#include "obstacles/BuildCrate.h"
#include "obstacles/Kinds.h"
#include "obstacles/fire/Fire.h"
#include "obstacles/fire/Flicker.h"
#include "pieces/EffectBuild.h"
#include "play/GameManager.h"

namespace {

using engine::Motion;

struct Sort {
  Flame flame;
  const char *name, *picture;
  int code;
};
constexpr Sort kSorts[] = {{Flame::Fire, "Fire", "obstacles/fire", 30},
                           {Flame::Inferno, "Inferno", "obstacles/inferno", 33},
                           {Flame::Blaze, "Blaze", "obstacles/blaze", 49}};

// Put out, it sinks down and leaves smoke.
SceneObject& AddLastBreath(SceneObject& fire, const char* picture) {
  using namespace effects;
  SceneObject& effect = fire.AddChild("LastBreath");
  LastFor(effect, 0.7);
  AddPart(effect, "Flame", {.sprite = picture, .additive = false},
          {Swell(1, 0.2f), Drift({0, -0.3f}), Vanish()}, 0, 0.45f);
  AddSpray(effect, {.emitter = engine::Emitter::Smoke, .count = 5, .life = 0.7f});
  effect.SetActive(false);
  return effect;
}

void BuildFire(SceneObject& object, const Sort& sort) {
  static const engine::ClipTable clips = {Flicker(),
                                          {.name = "Crate_Touch",
                                           .length = 0.3,
                                           .motion = {Motion::Squash(), Motion::Glow(0.4f)},
                                           .next = "Flicker"},
                                          {.name = "Fire_appear",
                                           .length = 0.4,
                                           .motion = {Motion::ScaleIn(), Motion::Glow()},
                                           .next = "Flicker"}};
  Fire& fire = object.Add<Fire>();
  BuildCrate(fire, {.pictures = {sort.picture}, .shards = "effects/spark", .sound = "FireHitSound"});
  fire.flame = sort.flame;
  fire.AllowNeighborHit = true;
  fire.AdmissionAni = "Fire";
  fire.TouchAni->Use(clips, "Flicker");
  fire.BreakEffect = AddLastBreath(object, sort.picture);
}

void FlareUp(Fire& fire, const ObstacleConfig& wish) { fire.AdmissionAniPlay(wish.playAdmissionAnimation); }

}  // namespace

void AddFires(Kinds& kinds) {
  for (const Sort& sort : kSorts) {
    kinds.templates.Add(std::string("UI/Play/Blocks/") + sort.name,
                        [&sort](SceneObject& object) { BuildFire(object, sort); });
    const ItemRow row = {.name = sort.name,
                         .source = {&GameManager::FireTemplates, static_cast<int>(sort.flame)},
                         .code = sort.code,
                         .objective = {"Fire"},
                         .setUp = FlareUp};
    kinds.items.Add(row);
    kinds.items.AddChained(row);
  }
  kinds.objectives.Add({.name = "Fire", .icon = "obstacles/fire", .aim = Aim::Block});
}
