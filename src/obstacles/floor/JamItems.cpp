#include "board/Covers.h"
#include "board/Level.h"
#include "engine/draw/Sprite.h"
#include "obstacles/BuildCrate.h"
#include "obstacles/Kinds.h"
#include "obstacles/Outline.h"
#include "obstacles/covers/NoteCover.h"
#include "obstacles/effects/Burst.h"
#include "obstacles/floor/EleBlueBerryJam.h"
#include "obstacles/floor/EleBlueBerryJamJar.h"
#include "play/GameManager.h"
#include "state/config/ConfigurePaths.h"

using engine::Motion;

namespace {

constexpr std::uint32_t kJam = 0xff6ad0;

void BuildJam(SceneObject& object) {
  static const engine::ClipTable clips = {
      {.name = "Show", .length = 0.4, .motion = {Motion::Pop(1.08f)}},
      {.name = "Wobble", .length = 0.3, .motion = {Motion::Squash(0.08f)}}};
  EleBlueBerryJam& jam = object.Add<EleBlueBerryJam>();
  AddOutline(object, "jam", kCoverOrder, &Level::GetBlueBerryJamAtLocation);
  jam.HighLightObj = AddPicture(object, "obstacles/jam_berries", kCoverOrder + 1);
  jam.TouchAni = object.Add<Animator>().Use(clips);
  jam.CrackSound = "JamSplatSound";
}

}  // namespace

void AddJam(Kinds& kinds) {
  kinds.templates.Add(std::string(ConfigurePaths::BlueBerryJam()), BuildJam);
  AddBurst(kinds.templates, "JamSplash", {.bits = "effects/jam", .color = kJam, .count = 5, .reach = 0.8f});
  kinds.items.Add({.name = "BlueBerryJam",
                   .source = ConfigurePaths::BlueBerryJam(),
                   .plane = Plane::Cover,
                   .z = -1,
                   .objective = {"BlueBerryJam"},
                   .placed = [](EleBlueBerryJam& jam) {
                     GameManager::current->level->SetBlueBerryJamLocation(jam, jam.column, jam.row);
                     NoteCover(jam, cover::kJam);
                   }});
  kinds.objectives.Add({.name = "BlueBerryJam",
                        .icon = "ui/objective_jam",
                        .aim = Aim::Block,
                        .isLayer = true,
                        .grownBy = "BlueBerryJamJar"});

  kinds.templates.Add(std::string(ConfigurePaths::BlueBerryJamJar()), [](SceneObject& object) {
    BuildCrate(object.Add<EleBlueBerryJamJar>(),
               {.pictures = PicturesByLives("jam_jar", 2), .sound = "JamJarSound"})
        .HitSound = "JamSplatSound";
  });
  AddBurst(kinds.templates, "JamJarBreak", {.bits = "effects/jam", .color = kJam, .count = 10, .reach = 2});
  kinds.items.Add({.name = "BlueBerryJamJar",
                   .source = ConfigurePaths::BlueBerryJamJar(),
                   .z = -1,
                   .lives = 2,
                   .code = 54,
                   .objective = {"BlueBerryJamJar"}});
  kinds.objectives.Add({.name = "BlueBerryJamJar", .icon = "obstacles/jam_jar_2", .aim = Aim::Block});
}
