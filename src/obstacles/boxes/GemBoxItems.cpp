#include "engine/draw/Sprite.h"
#include "hud/bar/flyTarget_2Control.h"
#include "obstacles/BuildCrate.h"
#include "obstacles/Kinds.h"
#include "obstacles/boxes/GemBox.h"
#include "pieces/EffectBuild.h"
#include "state/config/ConfigurePaths.h"

using engine::Motion;

namespace {

constexpr float kSlot = 66.f / 128;  // from the middle of the box to the middles of its outer slots

// It glints in its slot, leaps out of it, and shrinks into the counter.
void MakeCollectable(SceneObject& gem, engine::Sprite& picture) {
  static const engine::ClipTable clips = {
      {.name = "GemIdel1", .length = 0.5, .motion = {Motion::Glow(0.4f)}},
      {.name = "GemIdel2", .length = 0.9, .motion = {Motion::Glow(0.4f)}},
      {.name = "GemClick", .length = 0.25, .motion = {Motion::Pop(1.15f), Motion::Glow(0.5f)}},
      {.name = "GemStart", .length = 0.5, .motion = {Motion::Pop(1.6f), Motion::Glow(0.5f)}},
      {.name = "GemEnd", .length = 0.1, .motion = {Motion::ScaleOut()}}};
  flyTarget_2Control& flight = gem.Add<flyTarget_2Control>();
  flight.FlyTarget = flight.PlayAniName = "Gem";
  flight.PlayAni = gem.Add<Animator>().Use(clips);
  flight.GemPic = picture;
  flight.hitIndexTransform = gem;
  flight.GemEffect =
      effects::AddSpray(gem, {.emitter = engine::Emitter::Stars, .count = 4, .life = 0.4f, .spread = 0.6f})
          .Object();
  flight.GemEffect->SetActive(false);
}

// Eight lie in slots around the lock, from the lower left in rows; two more on top.
void AddGems(GemBox& box) {
  static const engine::ClipTable clips = {{.name = "GemTop",
                                           .length = 0.4,
                                           .motion = {Motion::SlideOut({0, 1.2f}), Motion::FadeOut()},
                                           .end = engine::AtEnd::Hide},
                                          {.name = "GemTop2",
                                           .length = 0.4,
                                           .motion = {Motion::SlideOut({0, 1.2f}), Motion::FadeOut()},
                                           .end = engine::AtEnd::Hide}};
  for (int i = 0; i < 10; ++i) {
    const bool top = i >= 8;
    const int slot = i < 4 ? i : i + 1;  // the lock has the fifth
    SceneObject& gem = box.Object().AddChild("Gem");
    gem.SetLocalPosition(top ? engine::Vec3(0, i == 8 ? -0.1f : 0.3f)
                             : engine::Vec3(static_cast<float>(slot % 3 - 1) * kSlot,
                                            static_cast<float>(slot / 3 - 1) * kSlot));
    engine::Sprite& picture =
        AddPicture(gem, top ? "obstacles/gem_top" : "obstacles/gem", kBlockOrder + (top ? i - 6 : 1));
    if (top) {
      gem.Add<Animator>().Use(clips);
    } else {
      MakeCollectable(gem, picture);
    }
    box.GemList[i] = gem;
  }
}

void BuildGemBox(SceneObject& object) {
  static const engine::ClipTable clips = {{.name = "Gem_shake", .length = 0.25, .motion = {Motion::Shake()}}};
  GemBox& box = object.Add<GemBox>();
  box.spriteRenderer = box.HighLightObj = AddPicture(object, "obstacles/gem_box", kBlockOrder);
  box.ShakeAni = object.Add<Animator>().Use(clips);
  AddGems(box);
  box.HitSound = box.HitSound2 = "GemSound";
  box.GemFlyEffect = AddShards(object, "effects/shard_1").Object();
  box.GemBoxBreakEffect = AddShards(object, "effects/shard_1").Object();
}

void AddTemplates(engine::Templates& templates) {
  templates.Add(std::string(ConfigurePaths::GemBox()), BuildGemBox);
}

void AddRows(ItemRegistry& items) {
  for (int gems = 8; gems <= 10; ++gems) {
    items.Add({.name = gems == 8 ? "GemBox" : "GemBox" + std::to_string(gems - 7),
               .source = ConfigurePaths::GemBox(),
               .size = {2, 2},
               .code = 54,
               .objective = {.name = "Gem", .all = 8, .countedByKind = true},
               .setUp = [gems](GemBox& box) { box.SetLevel(gems, 0); }});
  }
}

}  // namespace

void AddGemBoxes(Kinds& kinds) {
  AddTemplates(kinds.templates);
  AddRows(kinds.items);
  kinds.objectives.Add({.name = "Gem", .icon = "obstacles/gem", .aim = Aim::Block, .way = Way::Carried});
  kinds.objectives.Add({.name = "GemBox", .icon = "obstacles/gem_box", .way = Way::Carried});
}
