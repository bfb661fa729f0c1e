// What flies between the board and the counters above it.
#include <algorithm>
#include <cmath>
#include <string>

#include "engine/draw/Sprite.h"
#include "engine/motion/Animator.h"
#include "engine/scene/Templates.h"
#include "hud/Templates.h"
#include "hud/bar/FlyTargetControl.h"
#include "pieces/EffectBuild.h"

using engine::Clip;
using engine::Color;
using engine::Emitter;
using engine::Motion;
using engine::Pose;
using engine::Vec2;
using namespace effects;

namespace {

constexpr Color kShine = Color::Rgb(0xffe9a8, 0.6f);
constexpr double kFlight = 1.1;

// Jumps off the board towards the player, then shrinks to the size that it has on its counter.
Motion LiftOff() {
  return {[](Pose& pose, float t, Vec2 by) {
            constexpr float kTop = 0.25f;
            const float now =
                t < kTop ? engine::Lerp(1, by.x, engine::Eased(engine::Ease::OutCubic, t / kTop))
                         : engine::Lerp(by.x, by.y,
                                        engine::Eased(engine::Ease::InOutQuad, (t - kTop) / (1 - kTop)));
            pose.scale = {pose.scale.x * now, pose.scale.y * now};
          },
          {1.25f, 0.85f}};
}

// Most set off at once. Some wait half a second or less on the board, and stir meanwhile.
Clip Departure(std::string name, double wait = 0, Motion stir = Motion::Pop(1.2f)) {
  if (wait == 0) return {.name = std::move(name), .length = kFlight, .motion = {LiftOff()}};
  return {.name = std::move(name), .length = wait, .motion = {stir}, .next = "flyTarget_A"};
}

// A picture with a shine behind it and a trail.
engine::Sprite& AddToken(SceneObject& object, std::string picture) {
  AddPicture(object, "Shine", {.sprite = "effects/glow", .size = {1.5f, 1.5f}, .color = kShine});
  AddSpray(
      object,
      {.emitter = Emitter::Trail, .count = 14, .life = 0.35f, .spread = 0.5f, .color = kGold, .loops = true})
      .order = 1;
  return AddPicture(object, "Picture",
                    {.sprite = std::move(picture), .size = {0.85f, 0.85f}, .additive = false, .order = 2});
}

void BuildObjectiveToken(SceneObject& object) {
  FlyTargetControl& control = object.Add<FlyTargetControl>();
  control.FlyAni = object.Add<Animator>().Use({
      Departure("flyTarget_A"),
      Departure("flyTarget_Scale"),
      Departure("flyTarget_Scale2"),
      Departure("FlyCurFe"),
      Departure("flyTarget_Scale3", 0.2),
      Departure("flyTarget_1_A2", 0.5),
      Departure("FT_Fly", 0.5, Motion::Rock()),
      Departure("flyTarget_Position", 0.5, Motion::Float(0.15f)),
  });
  control.targetPic = AddToken(object, {});

  SceneObject& stars = object.AddChild("Stars");
  stars.Add<Animator>().Use({{.name = "flyTarget_1_A2", .length = 0.6, .end = engine::AtEnd::Hide}});
  AddSpray(stars, {.emitter = Emitter::Stars, .count = 6, .life = 0.5f, .spread = 0.7f});
  stars.SetActive(false);
  control.ShowStarAni = stars;
}

void BuildFlyingPicture(SceneObject& object, std::string picture) {
  object.Add<Animator>().Use({Departure("Fly")}, "Fly");
  AddToken(object, std::move(picture));
}

// Left over moves strike the board: it flies for 0.2 seconds, to its left, and bursts there.
void BuildEndShooting(SceneObject& object) {
  constexpr double kLasts = 0.5;
  constexpr float kHit = static_cast<float>(0.2 / kLasts);
  LastFor(object, kLasts);
  AddPart(object, "Light", {.sprite = "effects/glow", .size = {2.2f, 1}, .color = kGold}, {}, 0, kHit);
  AddPart(object, "Rocket",
          {.sprite = "effects/line_rocket", .size = {1.5f, 0.75f}, .additive = false, .order = 2}, {}, 0,
          kHit)
      .mirrored = true;
  AddPart(object, "Star", {.sprite = "effects/star_burst", .order = 2}, {Swell(0.5f, 1.9f), Vanish()}, kHit,
          1);
  AddPart(object, "Ring", {.sprite = "effects/ring", .color = kGold, .order = 2},
          {Swell(0.4f, 1.7f), Vanish()}, kHit, 1);
}

// The board is dealt anew.
void BuildShuffle(SceneObject& object) {
  LastFor(object, 0.8);
  AddPart(object, "Rays", {.sprite = "effects/rays", .size = {7, 7}}, {Swell(0.3f, 1), Vanish()});
  AddPart(object, "Arrows", {.sprite = "ui/shuffle", .size = {2.4f, 2.4f}, .additive = false, .order = 2},
          {Swell(0.4f, 1.3f), Motion::Spin(-1), Vanish()});
}

}  // namespace

void AddFlightTemplates(engine::Templates& templates) {
  templates.Add("Effects/FlyTargetEffect", BuildObjectiveToken);
  templates.Add("Effects/FlyTarget2Effect",
                [](SceneObject& object) { BuildFlyingPicture(object, "jewels/fruit"); });
  templates.Add("Effects/FlyTarget3Effect",
                [](SceneObject& object) { BuildFlyingPicture(object, "obstacles/mystery"); });
  templates.Add("Effects/Prop4Effect", BuildShuffle);
  templates.Add("Effects/EndShootingEffect", BuildEndShooting);
}
