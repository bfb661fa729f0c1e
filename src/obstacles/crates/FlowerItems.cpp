// A flower loses a petal to each colour that is matched beside it. So do the sails of the great windmill,
// which then blows over the whole board.
#include <algorithm>
#include <array>
#include <vector>

#include "board/Colors.h"
#include "board/PoolManager.h"
#include "engine/draw/Sprite.h"
#include "hud/bar/FlyTargetControl.h"
#include "obstacles/BuildCrate.h"
#include "obstacles/Kinds.h"
#include "obstacles/crates/Boulder.h"
#include "pieces/EffectBuild.h"
#include "state/config/ConfigurePaths.h"

using engine::AtEnd;
using engine::Motion;

namespace {

constexpr const char* kFlower = "UI/Play/Blocks/MulticoloredFlower";

// Each picture shows its petal in its place around the middle.
void AddPetals(Crate& crate, SceneObject& hub, const std::string& picture) {
  static const engine::ClipTable clips = {{.name = "MulticoloredFlower",
                                           .length = 0.4,
                                           .motion = {effects::Swell(1, 1.9f), effects::Vanish()},
                                           .end = AtEnd::Hide},
                                          {.name = "BigWindmill_Color",
                                           .length = 0.4,
                                           .motion = {effects::Swell(1, 1.5f), effects::Vanish()},
                                           .end = AtEnd::Hide}};
  for (const std::string_view color : colors::kDealt) {
    SceneObject& petal = hub.AddChild("Petal");
    AddPicture(petal, picture + std::string(color), kBlockOrder + 1);
    crate.FlowerAni.emplace_back(petal.Add<Animator>().Use(clips));
    crate.MulticoloredFlower.emplace_back(color);
  }
  crate.HitLives = colors::kDealt.size();
  crate.AllowNeighborHit = true;
  crate.HitSound.clear();
  crate.HitSound2 = "PetalSound";
}

void BuildFlower(SceneObject& object) {
  static const engine::ClipTable clips = {
      {.name = "MulticoloredFlower_effA", .length = 0.35, .motion = {Motion::Pop(1.3f), Motion::Glow(0.6f)}}};
  Crate& flower =
      BuildCrate(object.Add<Crate>(),
                 {.pictures = {"obstacles/flower_bare"}, .shards = "effects/petal", .sound = "FlowerSound"});
  AddPetals(flower, object, "obstacles/petal_");
  SceneObject& face = object.AddChild("Face");
  AddPicture(face, "obstacles/flower_face", kBlockOrder + 2);
  flower.FlowerHitAni = face.Add<Animator>().Use(clips);
}

void BuildWindmill(SceneObject& object) {
  static const engine::ClipTable clips = {
      {.name = "Turn", .length = 9, .loop = true, .motion = {Motion::Spin(-1)}},
      {.name = "BigWindmill_Standby", .length = 1, .loop = true},
      {.name = "BigWindmill_Appear", .length = 0.4, .motion = {Motion::Pop(1.15f)}, .next = "Turn"},
      {.name = "BigWindmill_Hit", .length = 0.6, .motion = {Motion::Spin(-1)}, .next = "Turn"},
      {.name = "BigWindmill_Boom",
       .length = 0.3,
       .loop = true,
       .motion = {Motion::Spin(-1), Motion::Glow(0.5f)}}};
  Crate& mill = BuildCrate(
      object.Add<Crate>(),
      {.pictures = {"obstacles/flower_mill"}, .shards = "effects/petal", .sound = "MillWindSound"});
  mill.BreakNewEffect->Object().SetLocalScale(1.4f);
  SceneObject& wheel = object.AddChild("Wheel");
  wheel.SetLocalPosition({0, 0.06f});
  AddPicture(wheel, "obstacles/mill_wheel", kBlockOrder);
  SceneObject& sails = wheel.AddChild("Sails");
  AddPetals(mill, sails, "obstacles/mill_sail_");
  mill.FlowerObj = sails;
  mill.BigWindwillHitAni = wheel.Add<Animator>().Use(clips, "Turn");
  mill.IsBigWindmill = mill.NeedCoolDown = true;
  object.Add<Boulder>().IsBigWindwill = true;
}

// A petal of a colour that never falls would wait for ever.
void ShedPetals(Crate& crate) {
  const std::vector<std::string>& falling = PoolManager::current->ColorsDrop;
  for (std::size_t petal = 0; petal < colors::kDealt.size(); ++petal) {
    if (std::ranges::count(falling, colors::kDealt[petal]) > 0) continue;
    std::erase(crate.MulticoloredFlower, colors::kDealt[petal]);
    crate.FlowerAni[petal]->Object().SetActive(false);
  }
  crate.HitLives = static_cast<int>(crate.MulticoloredFlower.size());
}

}  // namespace

void AddFlowers(Kinds& kinds) {
  kinds.templates.Add(kFlower, BuildFlower);
  kinds.items.Add({.name = "MulticoloredFlower",
                   .source = kFlower,
                   .code = 25,
                   .objective = {"Flower"},
                   .setUp = ShedPetals});
  kinds.templates.Add("Effects/FlyFlowerEffect", [](SceneObject& object) {
    BuildOwnToken(object, "obstacles/flower", "flyTarget_Flower", 0.2);
  });
  kinds.objectives.Add({.name = "Flower",
                        .icon = "obstacles/flower",
                        .aim = Aim::Block,
                        .token = {.clip = "flyTarget_Flower", .wait = 0.2f, .effect = "FlyFlowerEffect"}});

  kinds.templates.Add(std::string(ConfigurePaths::BigWindmill()), BuildWindmill);
  const ItemRow mill = {.name = "BigWindmill",
                        .source = ConfigurePaths::BigWindmill(),
                        .size = {2, 2},
                        .code = 52,
                        .objective = {"BigWindmill"},
                        .setUp = ShedPetals,
                        .placed = [](Crate& crate) {
                          if (crate.Child) crate.Child->SetLocalScale(2);
                        }};
  kinds.items.Add(mill);
  kinds.items.AddChained(mill);
  kinds.objectives.Add({.name = "BigWindmill", .icon = "obstacles/flower_mill_whole", .way = Way::AtOnce});
}
