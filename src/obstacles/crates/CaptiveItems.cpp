// What is shut in, and comes out after some hits: a bird in its cage, a fox in its den, gold in a strongbox.
#include <algorithm>

#include "engine/draw/Sprite.h"
#include "hud/bar/flyTarget_2Control.h"
#include "obstacles/BuildCrate.h"
#include "obstacles/Kinds.h"
#include "state/config/ConfigurePaths.h"

using engine::Motion;

namespace {

// It flutters where its cage stood, and flies to the counter then.
SceneObject& AddFreeBird(SceneObject& cage) {
  static const engine::ClipTable clips = {{.name = "bird1",
                                           .length = 0.25,
                                           .loop = true,
                                           .motion = {Motion::Float(0.07f), Motion::Squash(0.15f)}},
                                          {.name = "bird2", .length = 0.15, .motion = {Motion::ScaleOut()}}};
  SceneObject& bird = cage.AddChild("Bird");
  bird.SetActive(false);
  AddPicture(bird, "obstacles/canary", kShardOrder).layer = engine::SortingLayer::Effect;
  Animator& animator = bird.Add<Animator>().Use(clips);
  flyTarget_2Control& flight = bird.Add<flyTarget_2Control>();
  flight.FlyTarget = "BirdCage";
  flight.Ani = animator;
  return bird;
}

void AddBirdCages(Kinds& kinds) {
  kinds.templates.Add(std::string(ConfigurePaths::BirdCage()), [](SceneObject& object) {
    Crate& cage = BuildCrate(object.Add<Crate>(), {.pictures = PicturesByLives("bird_cage", 3),
                                                   .shards = "effects/gold_bar",
                                                   .sound = "ChainBreakSound"});
    cage.AllowNeighborHit = true;
    cage.CrackSound = "BirdFreeSound";
    cage.BirdCageBreak = AddFreeBird(object);
  });
  for (int i = 1; i <= 4; ++i) {
    const int lives = std::min(i, 3);
    kinds.items.Add({.name = "BirdCage" + std::to_string(i),
                     .source = ConfigurePaths::BirdCage(),
                     .z = -1,
                     .lives = lives,
                     .code = 43 + lives,
                     .objective = {.name = "BirdCage", .countedByKind = true}});
  }
  kinds.objectives.Add(
      {.name = "BirdCage", .icon = "obstacles/canary", .aim = Aim::Block, .way = Way::Carried});
}

// Their numbers count the lives up to `most`; the next one is chained, the last one locked.
void AddNumbered(Kinds& kinds, const std::string& name, std::string_view path, int most) {
  for (int i = 1; i <= most + 2; ++i) {
    kinds.items.Add({.name = name + std::to_string(i),
                     .source = path,
                     .z = i == 1 ? 1 : -1,
                     .lives = std::min(i, most),
                     .layer = i <= most       ? Layer::None
                              : i == most + 1 ? Layer::Chain
                                              : Layer::Lock,
                     .code = i == 1 ? 40 : 41,
                     .objective = {name}});
  }
}

}  // namespace

void AddCaptives(Kinds& kinds) {
  AddBirdCages(kinds);

  kinds.templates.Add(std::string(ConfigurePaths::Fox()), [](SceneObject& object) {
    Crate& fox = BuildCrate(object.Add<Crate>(), {.pictures = PicturesByLives("fox", 3)});
    fox.AllowNeighborHit = true;
    fox.CrackSound = "FoxYipSound";
  });
  AddNumbered(kinds, "Fox", ConfigurePaths::Fox(), 3);
  kinds.objectives.Add({.name = "Fox", .icon = "obstacles/fox_1", .aim = Aim::Block});

  kinds.templates.Add(std::string(ConfigurePaths::Strongbox()), [](SceneObject& object) {
    BuildCrate(
        object.Add<Crate>(),
        {.pictures = PicturesByLives("safe", 2), .shards = "effects/gold_bar", .sound = "SafeHitSound"})
        .AllowNeighborHit = true;
  });
  AddNumbered(kinds, "Strongbox", ConfigurePaths::Strongbox(), 2);
  kinds.objectives.Add({.name = "Strongbox", .icon = "obstacles/safe_2", .aim = Aim::Block});
}
