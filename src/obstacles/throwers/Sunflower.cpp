#include "obstacles/throwers/Sunflower.h"

#include "engine/World.h"
#include "engine/base/Random.h"
#include "obstacles/BuildStaged.h"
#include "obstacles/Kinds.h"
#include "obstacles/Outline.h"
#include "state/config/ConfigurePaths.h"

using engine::Motion;

void Sunflower::Retire() {
  spriteRenderer->picture = "obstacles/sunflower_bud";
  anim->Play("Sunflower_in");
}

void Thicket::Retire() {
  ground->SetActive(false);
  Break();
}

Steps Thicket::Stir() {
  co_await Seconds(engine::random().show.Range(3.f, 10.f));
  while (_allowHit) {
    if (!anim->IsPlaying()) anim->SetTrigger("PlayIdel");
    co_await Seconds(engine::random().show.Range(10.f, 20.f));
  }
}

namespace {

constexpr int kBed = 651, kHedge = 876;

void BuildSunflower(SceneObject& object) {
  static const engine::ClipTable flowerClips = {
      {.name = "Sunflower_hit",
       .length = 0.45,
       .motion = {Motion::ScaleIn(), Motion::Rock(25), Motion::Glow(0.4f)}},
      {.name = "Sunflower_Click", .length = 0.4, .motion = {Motion::Rock(14)}},
      {.name = "Sunflower_in", .length = 0.4, .motion = {Motion::ScaleIn()}}};
  Sunflower& flower = object.Add<Sunflower>();
  flower.HitName = "Sunflower_hit";
  AddOutline(object, "soil", kBlockOrder - 1, Outline::ByCode({kBed}));
  BuildStaged(flower, {.pictures = {"obstacles/sunflower"},
                       .clips = flowerClips,
                       .touch = "Sunflower_Click",
                       .debris = {engine::Emitter::Sparks, engine::Color::Rgb(0xffd24a)},
                       .hitSound = "SweetSound"})
      .SetLocalScale({0.9f, 0.9f, 1});
}

void BuildThicket(SceneObject& object) {
  static const engine::ClipTable bushClips = {
      {.name = "Thicket_Hit", .length = 0.35, .motion = {Motion::Squash(0.28f)}},
      {.name = "Thicket_Click", .length = 0.35, .motion = {Motion::Rock(9)}},
      {.name = "PlayIdel", .length = 0.9, .motion = {Motion::Rock(5)}},
      clips::Break("Thicket_End")};
  Thicket& bush = object.Add<Thicket>();
  bush.HitName = "Thicket_Hit";
  bush.ground = AddOutline(object, "thicket", kBlockOrder - 1, Outline::ByCode({kHedge})).Object();
  BuildStaged(bush, {.pictures = {"obstacles/bush"},
                     .clips = bushClips,
                     .touch = "Thicket_Click",
                     .end = "Thicket_End",
                     .debris = kGreenery,
                     .hitSound = "RustleSound",
                     .breakSound = "LeafDestroySound"});
}

void AddBed(ItemRegistry& items, const std::string& name, std::string_view source, int code) {
  items.Add({.name = name,
             .source = source,
             .code = code,
             .objective = {.name = name, .countedByKind = true},
             .unbreakable = true});
}

}  // namespace

void AddSunflowers(Kinds& kinds) {
  kinds.templates.Add(std::string(ConfigurePaths::Sunflower()), BuildSunflower);
  AddBed(kinds.items, "Sunflower", ConfigurePaths::Sunflower(), kBed);
  kinds.objectives.Add({.name = "Sunflower",
                        .icon = "obstacles/sunflower",
                        .aim = Aim::Block,
                        .metEvent = std::string(EventNameConfig::EVENT_SUNFLOWER_FULL)});

  kinds.templates.Add(std::string(ConfigurePaths::Thicket()), BuildThicket);
  AddBed(kinds.items, "Thicket", ConfigurePaths::Thicket(), kHedge);
  kinds.objectives.Add({.name = "Thicket",
                        .icon = "obstacles/bush",
                        .aim = Aim::Block,
                        .token = {.clip = "FT_Fly", .wait = 0.5f},
                        .metEvent = std::string(EventNameConfig::EVENT_THICKET_FULL)});
}
