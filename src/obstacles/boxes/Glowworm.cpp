#include "obstacles/boxes/Glowworm.h"

#include "hud/bar/FlyTargetControl.h"
#include "obstacles/BoardHold.h"
#include "obstacles/BuildStaged.h"
#include "obstacles/Kinds.h"
#include "state/config/ConfigurePaths.h"

using engine::Motion;

namespace {

constexpr double kFarewell = 0.5;  // seconds

void BuildGlowworm(SceneObject& object) {
  static const engine::ClipTable wormClips = {
      {.name = "Glowworm_Jet", .length = 0.35, .motion = {Motion::Squash(0.2f), Motion::Glow()}},
      clips::Touch("Glowworm_Click"),
      clips::Windup("Glowworm_Break", kFarewell),
      clips::Break()};
  static const engine::ClipTable idle = {
      {.name = "Idle", .length = 2.2, .loop = true, .motion = {Motion::Breathe(0.03f), Motion::Glow(0.2f)}}};
  Glowworm& worm = object.Add<Glowworm>();
  worm.HitName = "Glowworm_Jet";
  BuildStaged(worm, {.pictures = {"obstacles/glowworm"},
                     .clips = wormClips,
                     .touch = "Glowworm_Click",
                     .debris = {engine::Emitter::Sparks, engine::Color::Rgb(0xeaff8a)},
                     .hitSound = "GlowSound",
                     .breakSound = "GlowSound"})
      .Add<Animator>()
      .Use(idle, "Idle");
}

}  // namespace

Steps Glowworm::PlayInAimn() {
  const BoardHold hold;
  anim->Play("Glowworm_Break");
  co_await Seconds(kFarewell);
  Break();
}

void AddGlowworms(Kinds& kinds) {
  kinds.templates.Add(std::string(ConfigurePaths::Glowworm()), BuildGlowworm);
  kinds.objectives.Add(
      {.name = "Glowworm",
       .icon = "obstacles/glowworm",
       .aim = Aim::Block,
       .token = {.clip = "Glowworm_Fly", .wait = 0.2f, .effect = "GlowwormEffect", .curved = true},
       .metEvent = std::string(EventNameConfig::EVENT_GlowwormPlayDieAnim)});
  kinds.templates.Add("Effects/GlowwormEffect", [](SceneObject& object) {
    BuildOwnToken(object, "effects/star_burst", "Glowworm_Fly", 0.2);
  });
  kinds.items.Add({.name = "Glowworm",
                   .source = ConfigurePaths::Glowworm(),
                   .code = 54,
                   .objective = {.name = "Glowworm", .countedByKind = true},
                   .unbreakable = true});
}
