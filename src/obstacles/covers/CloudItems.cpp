#include "board/Covers.h"
#include "obstacles/BuildCrate.h"
#include "obstacles/Kinds.h"
#include "obstacles/covers/Clouds.h"
#include "obstacles/covers/NoteCover.h"
#include "obstacles/effects/Burst.h"
#include "pieces/EffectBuild.h"
#include "state/config/ConfigurePaths.h"

namespace {

void BuildCloud(SceneObject& object) {
  Crate& cloud = BuildCrate(object.Add<Clouds>(), {.pictures = PicturesByLives("cloud", 3),
                                                   .shards = "effects/cloudlet",
                                                   .sound = "CloudPuffSound",
                                                   .order = kCoverOrder});
  cloud.AllowNeighborHit = true;
  cloud.spriteRenderer->size = {1.14f, 1.14f};  // neighbours close up into one bank
}

void BuildLightning(SceneObject& effect) {
  effects::LastFor(effect, 0.45);
  effects::AddPart(effect, "Bolt", {.sprite = "effects/bolt", .size = {0.5f, 0.5f}, .additive = false},
                   {effects::Flare(), effects::Drift({0.05f, -0.15f})})
      .Object()
      .SetLocalPosition({0.24f, -0.2f});
}

}  // namespace

void AddClouds(Kinds& kinds) {
  constexpr int kCodes[] = {cover::kClouds1, cover::kClouds2, cover::kClouds3};
  constexpr const char* kBits[] = {"effects/cloudlet", "effects/raindrop", "effects/bolt"};
  kinds.templates.Add(std::string(ConfigurePaths::Clouds()), BuildCloud);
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
