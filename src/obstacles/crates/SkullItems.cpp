// Skulls take two hits, and chatter now and then. Some burn, which changes nothing.
#include "engine/draw/Sprite.h"
#include "obstacles/BuildCrate.h"
#include "obstacles/Kinds.h"
#include "obstacles/crates/OverLeaves.h"

using engine::Motion;

namespace {

struct Sort {
  const char *name, *picture;
  int code, chainedCode;
  bool isOld;  // also comes cracked, and over leaves
};
constexpr Sort kSorts[] = {{"Skull", "skull", 55, 56, true},
                           {"FireSkull", "skull_fire", 56, 56, true},
                           {"InfernoSkull", "skull_inferno", 57, 57, false},
                           {"BlazeSkull", "skull_blaze", 58, 58, false}};

void BuildSkull(SceneObject& object, const Sort& sort) {
  static const engine::ClipTable clips = {{.name = "slime2_A", .length = 0.6, .motion = {Motion::Rock(7)}}};
  Crate& skull = BuildCrate(
      object.Add<Crate>(),
      {.pictures = PicturesByLives(sort.picture, 2), .shards = "effects/bone", .sound = "SkullBreakSound"});
  skull.AllowNeighborHit = skull.isSkull = true;
  skull.skullAnimation = object.Add<Animator>().Use(clips);
}

}  // namespace

void AddSkulls(Kinds& kinds) {
  for (const Sort& sort : kSorts) {
    const std::string path = std::string("UI/Play/Blocks/") + sort.name;
    kinds.templates.Add(path, [&sort](SceneObject& object) { BuildSkull(object, sort); });
    ItemRow skull = {.name = sort.name, .source = path, .code = sort.code, .objective = {"Skull"}};
    kinds.items.Add(skull);
    if (sort.isOld) {
      AddOverLeaves(kinds.items, skull);
      kinds.items.Add(
          {.name = skull.name + "_1", .source = path, .lives = 1, .code = 55, .objective = {"Skull"}});
    }
    skull.code = sort.chainedCode;
    kinds.items.AddChained(skull);
  }
  kinds.objectives.Add({.name = "Skull", .icon = "obstacles/skull_2", .aim = Aim::Block});
}
