#include "obstacles/boxes/EleColorJar.h"

#include "board/Colors.h"
#include "obstacles/Kinds.h"
#include "obstacles/Tinted.h"
#include "state/config/ConfigurePaths.h"

using engine::Motion;

void EleColorJar::SetColor(int colorType) {
  static constexpr std::string_view kMixed[] = {"red", "green", "pink", "blue"};
  if (colorType < 3 || colorType > 7) return SetColors(kMixed);
  SetColors({&colors::kDealt[colorType - 3], 1});
}

void EleColorJar::Complete(const JarInfo& jar) {
  for (const JarInfo& other : allchildInfoList) {
    if (other.beComplete) continue;
    other.ani->Play(other.color == "blue" || other.color == "yellow" ? "ColorJar_shake2" : "ColorJar_shake1");
  }
  jar.ani->Play("ColorJar_FlyTraget");
  Release(jar.go->Object(), "ColorJar");
  if (IsAllComplete()) Break();
}

namespace {

void BuildColorJar(SceneObject& object) {
  static const engine::ClipTable shelfClips = {clips::Hit("ColorJar_shake"), clips::Touch(),
                                               clips::Break("ColorJar_boom")};
  static const engine::ClipTable jarClips = {
      {.name = "ColorJar_shake1", .length = 0.4, .motion = {Motion::Rock(10)}},
      {.name = "ColorJar_shake2", .length = 0.4, .motion = {Motion::Rock(-10)}},
      {.name = "ColorJar_FlyTraget", .length = 0.7, .motion = {Motion::Pop(1.35f), Motion::Rock(14)}}};
  EleColorJar& shelf = object.Add<EleColorJar>();
  SceneObject& body = BuildStaged(shelf, {.pictures = {"obstacles/colour_jar_shelf"},
                                          .clips = shelfClips,
                                          .end = "ColorJar_boom",
                                          .debris = {engine::Emitter::Splinters},
                                          .hitSound = "JarSound"});
  for (const engine::Vec2 at : {Drawn(82, 76, 2), Drawn(174, 76, 2), Drawn(82, 180, 2), Drawn(174, 180, 2)}) {
    Tinted& jar = AddTinted(body, {"obstacles/colour_jar", at, 0.8f}, {Drawn(66, 78), 0.52f});
    shelf.allchildInfoList.push_back({.go = jar, .ani = jar.Object().Add<Animator>().Use(jarClips)});
  }
  shelf.ShakeName = "ColorJar_shake";
  shelf.AddLids(body, "ColorJar_Top");
}

}  // namespace

void AddColorJars(Kinds& kinds) {
  kinds.templates.Add(std::string(ConfigurePaths::ColorJar()), BuildColorJar);
  kinds.objectives.Add({.name = "ColorJar", .icon = "ui/objective_colour_jar", .aim = Aim::Block});
  kinds.items.Add({.name = "ColorJarWhite"});
  int type = 2;
  for (const std::string color : {"", "Blue", "Green", "Red", "Pink", "Yellow", "White"}) {
    for (int lids = color == "White" ? 1 : 0; lids <= 2; ++lids) {
      kinds.items.Add({.name = "ColorJar" + color + (lids > 0 ? std::to_string(lids + 1) : ""),
                       .source = ConfigurePaths::ColorJar(),
                       .size = {2, 2},
                       .lives = 4 + lids,
                       .code = 54,
                       .objective = {.name = "ColorJar", .all = 4, .countedByKind = true},
                       .setUp = [type](EleColorJar& shelf) { shelf.SetColor(type); }});
    }
    ++type;
  }
}
