#include "board/Level.h"
#include "engine/draw/WorldText.h"
#include "obstacles/Kinds.h"
#include "obstacles/guns/BuildLauncher.h"
#include "obstacles/guns/RocketGun.h"
#include "pieces/EffectBuild.h"
#include "pieces/JewelColors.h"
#include "pieces/effects/EffectShapes.h"
#include "play/GameManager.h"

namespace {

using engine::Emitter;
using engine::Motion;

struct Sort {
  const char *name, *color;
};
constexpr Sort kGuns[] = {{"RG_B", "blue"}, {"RG_G", "green"},  {"RG_R", "red"},
                          {"RG_P", "pink"}, {"RG_Y", "yellow"}, {"RG_L", "lilipad"}};
constexpr Sort kBirds[] = {{"Bird_B", "blue"}, {"Bird_G", "green"},  {"Bird_R", "red"},
                           {"Bird_P", "pink"}, {"Bird_Y", "yellow"}, {"Bird_W", "white"}};

// --- Templates ---

RocketGun& BuildCollector(SceneObject& object, const Sort& sort, std::string picture,
                          engine::ClipTable table) {
  object.tag = sort.color;
  RocketGun& gun = object.Add<RocketGun>();
  gun.targetName = sort.color;
  SceneObject& moving = object.AddChild("Moving");
  gun.Ani = moving.Add<Animator>().Use(std::move(table));
  gun.Picture = AddPart(moving, {std::move(picture)});
  return gun;
}

// A ring around the rocket fills as it is fed.
void BuildGun(SceneObject& object, const Sort& sort) {
  static const engine::ClipTable table = {clips::Hit("RocketGun_collect"),
                                          clips::Touch("RocketGun_click"),
                                          {.name = "RocketGun_shoot",
                                           .length = 0.1,
                                           .motion = {Motion::Squash(), Motion::Glow()},
                                           .end = engine::AtEnd::Hide}};
  const std::string color = sort.color;
  RocketGun& gun = BuildCollector(object, sort, "obstacles/rocket_gun_" + color, table);
  AddPart(gun.Ani->Object(), {.picture = "obstacles/rocket_pad", .order = -1});
  gun.Bar = AddPart(gun.Ani->Object(), {.picture = "obstacles/rocket_fuel", .order = 0});
  gun.Bar->color = JewelGlow(color == "lilipad" ? "green" : color);
  gun.Bar->fillFrom = engine::FillFrom::Clock;
  gun.Bar->filled = 0;
  gun.HitSound = "GunFeedSound";
  gun.ShootSound = "RocketLaunchSound";
  gun.ClickSound = "TockSound";
}

engine::ClipTable BirdClips(const std::string& bird) {
  return {{.name = bird + "_Idle1", .length = 2, .motion = {Motion::Breathe(0.025f)}},
          {.name = bird + "_Idle2", .length = 1.2, .motion = {Motion::Rock(6)}},
          {.name = bird + "_Idle3", .length = 0.7, .motion = {Motion::Squash(0.08f)}},
          {.name = bird + "_AngryIdle", .length = 0.45, .loop = true, .motion = {Motion::Breathe(0.04f)}},
          {.name = bird + "_ReadyIdle",
           .length = 0.9,
           .loop = true,
           .motion = {Motion::Float(), Motion::Glow(0.3f)}},
          clips::Hit(bird + "_Hit"),
          {.name = bird + "_die",
           .length = 1,
           .motion = {effects::Swell(1, 1.3f), Motion::Rock(14), Motion::Glow(0.4f)}},
          clips::Break(bird + "_die2", 0.15)};
}

void BuildBird(SceneObject& object, const Sort& sort) {
  const std::string color = sort.color, picture = "obstacles/bird_" + color;
  const std::string name = color == "yellow" ? "BirdY" : "Bird1";
  RocketGun& bird = BuildCollector(object, sort, picture, BirdClips(name));
  SceneObject& moving = bird.Ani->Object();
  bird.IsBird = true;
  bird.BirdSkeletonName = name;
  bird.AngryPicture = picture + "_angry";
  bird.NumText = AddNumber(moving, Drawn(58, 88));
  bird.Aura = AddPart(moving, {.picture = "effects/rays", .order = -1});
  bird.Aura->size = {1.6f, 1.6f};
  bird.Aura->Object().SetActive(false);
  if (color == "yellow") {
    const effects::Spray trail{
        .emitter = Emitter::Trail, .count = 12, .life = 0.4f, .color = effects::kGold, .loops = true};
    bird.Tuowei = effects::AddSpray(moving, trail).Object();
    bird.Tuowei->SetActive(false);
  }
  bird.HitSound = bird.ClickSound = "BirdChirpSound";
  bird.ClickSoundAngry = "BirdAngrySound";
  bird.ShootSound = "CannonSound";
}

// --- Effects ---

void BuildFeeding(SceneObject& object) {
  effects::LastFor(object, 0.35);
  effects::AddWave(object, 1.4f, effects::kGold);
}

// The gun gives it its picture, moves it and hides it; it ends by itself only if the gun is gone.
void BuildRocket(SceneObject& object) {
  using namespace effects;
  LastFor(object, 2);
  AddPicture(object, "Rocket", {.size = {1.2f, 1.2f}, .additive = false, .order = 3});
  AddSpray(object, {.emitter = Emitter::Trail, .count = 14, .life = 0.45f, .color = kGold, .loops = true});
}

// Where the blue birds' beams meet, and the wave begins.
void BuildBlueGathering(SceneObject& object) {
  using namespace effects;
  constexpr float kStrike = 0.65f;
  object.Add<Animator>().Use({{.name = "Bird_B_collect", .length = 2.3, .end = engine::AtEnd::Hide}},
                             "Bird_B_collect");
  AddDusk(object, kStrike);
  AddPart(object, "Rays", {.sprite = "effects/rays", .size = {4, 4}, .color = JewelGlow("blue")},
          {Swell(0.2f, 1), Motion::Spin(0.3f)}, 0, kStrike);
  AddPart(object, "Bird",
          {.sprite = "obstacles/bird_blue_angry", .size = {2.2f, 2.2f}, .additive = false, .order = 3},
          {Swell(0.2f, 1), Motion::Shake()}, 0, kStrike);
  AddWave(object, 14, JewelGlow("blue"), kStrike, 1);
}

void BuildBlueBeam(SceneObject& object) {
  object.Add<Animator>().Use({{.name = "Shine", .length = 0.16, .loop = true}}, "Shine");
  SceneObject& turned = object.AddChild("Lightning");
  turned.SetLocalRotation(180);
  effects::Lightning& beam = turned.Add<effects::Lightning>();
  beam.layer = engine::SortingLayer::Effect;
  beam.color = JewelGlow("blue");
}

// --- Rows ---

void Enlist(RocketGun& gun, const ObstacleConfig& wish) {
  const ObstacleConfig::ObstacleTarget target =
      wish.target.value_or(ObstacleConfig::ObstacleTarget{gun.targetName, gun.targetNum});
  gun.SetInfo(target.targetName, target.targetNum, wish.direction);
  GameManager::current->level->AddSuperCell(gun);
}

void AddRow(Kinds& kinds, const Sort& sort, void (*build)(SceneObject&, const Sort&), const char* objective) {
  const std::string path = std::string("UI/Play/Blocks/") + sort.name;
  kinds.templates.Add(path, [&sort, build](SceneObject& object) { build(object, sort); });
  kinds.items.Add({.name = sort.name,
                   .source = path,
                   .z = -1,
                   .code = 57,
                   .objective = {.name = objective, .countedByKind = true},
                   .unbreakable = true,
                   .placed = Enlist});
}

}  // namespace

void AddRocketGuns(Kinds& kinds) {
  for (const Sort& sort : kGuns) {
    AddRow(kinds, sort, BuildGun, "RG");
    kinds.objectives.Add(
        {.name = sort.name, .icon = std::string("obstacles/rocket_gun_") + sort.color, .way = Way::AtOnce});
  }
  for (const Sort& sort : kBirds) AddRow(kinds, sort, BuildBird, "Birds");
  kinds.objectives.Add({.name = "RG", .icon = "ui/objective_rocket_gun", .way = Way::AtOnce});
  kinds.objectives.Add({.name = "Birds", .icon = "obstacles/birds", .way = Way::AtOnce});
  kinds.templates.Add("Effects/RGC", BuildFeeding);
  kinds.templates.Add("Effects/RGFly", BuildRocket);
  kinds.templates.Add("Effects/BirdBlueCollectEffect", BuildBlueGathering);
  kinds.templates.Add("Effects/BirdBlueLineEffect", BuildBlueBeam);
}
