#include "board/Covers.h"
#include "engine/World.h"
#include "engine/base/Random.h"
#include "obstacles/BuildCrate.h"
#include "obstacles/Kinds.h"
#include "obstacles/covers/CloudObstacle.h"
#include "obstacles/covers/Clouds.h"
#include "obstacles/covers/NoteCover.h"
#include "obstacles/effects/Burst.h"
#include "pieces/EffectBuild.h"
#include "state/config/ConfigurePaths.h"

namespace {

using namespace effects;

constexpr const char *kMist = "Prefab/Effect/CloudMist", *kDrizzle = "Prefab/Effect/CloudDrizzle";

void BuildCloud(SceneObject& object) {
  Crate& cloud = BuildCrate(object.Add<Clouds>(), {.pictures = PicturesByLives("cloud", 3),
                                                   .shards = "effects/cloudlet",
                                                   .sound = "CloudPuffSound",
                                                   .order = kCoverOrder});
  cloud.AllowNeighborHit = true;
  cloud.spriteRenderer->size = {1.14f, 1.14f};  // neighbours close up into one bank
  CloudObstacle& weather = object.Add<CloudObstacle>();
  weather.effectBreakTemplate = kMist;
  weather.effectIdleTemplate = kDrizzle;
}

void BuildMist(SceneObject& effect) {
  LastFor(effect, 0.35);
  AddPart(effect, "Mist", {.sprite = "obstacles/cloud_1", .additive = false}, {Swell(1.1f, 1.4f), DieDown()});
}

// Each cloud drips at a pace of its own.
void BuildDrizzle(SceneObject& effect) {
  static const engine::ClipTable clips = {
      {.name = "Drip", .length = 1.3, .loop = true, .motion = {Fly({-0.04f, -0.3f}), Flare()}}};
  SceneObject& drop = effect.AddChild("Drop");
  drop.SetLocalPosition({-0.2f, -0.18f});
  AddPicture(drop, "effects/raindrop", kCoverOrder + 1).size = {0.24f, 0.24f};
  drop.Add<Animator>().Use(clips, "Drip").SetSpeed(engine::random().show.Range(0.7f, 1.3f));
}

void BuildLightning(SceneObject& effect) {
  static const engine::ClipTable clips = {
      {.name = "Clouds_Lightning", .length = 0.45, .motion = {Flare(), Drift({0.25f, -0.15f})}},
      {.name = "Clouds_Lightning2", .length = 0.45, .motion = {Flare(), Drift({-0.25f, -0.15f})}}};
  LastFor(effect, 0.45);
  SceneObject& bolt =
      AddPicture(effect, "Bolt", {.sprite = "effects/bolt", .size = {0.5f, 0.5f}, .additive = false})
          .Object();
  bolt.SetLocalPosition({0, -0.2f});
  Animator& animator = bolt.Add<Animator>().Use(clips);
  bolt.Add<CloudAnimator>().animator = animator;
}

}  // namespace

void AddClouds(Kinds& kinds) {
  constexpr int kCodes[] = {cover::kClouds1, cover::kClouds2, cover::kClouds3};
  constexpr const char* kBits[] = {"effects/cloudlet", "effects/raindrop", "effects/bolt"};
  kinds.templates.Add(std::string(ConfigurePaths::Clouds()), BuildCloud);
  kinds.templates.Add(kMist, BuildMist);
  kinds.templates.Add(kDrizzle, BuildDrizzle);
  kinds.templates.Add("Effects/CloudsIdle", BuildLightning);
  for (int lives = 1; lives <= 3; ++lives) {
    AddBurst(kinds.templates, "CloudsBreak" + std::to_string(lives),
             {.bits = kBits[lives - 1], .count = 4, .reach = 0.8f});
    kinds.items.Add(
        {.name = "Clouds" + std::to_string(lives),
         .source = ConfigurePaths::Clouds(),
         .plane = Plane::Cover,
         .z = -1,
         .lives = lives,
         .objective = {"Clouds"},
         .placed = [code = kCodes[lives - 1]](Clouds& cloud) { NoteCover(cloud, code, 873, 875); }});
  }
  kinds.objectives.Add({.name = "Clouds", .icon = "obstacles/cloud_1", .aim = Aim::Block});
}
