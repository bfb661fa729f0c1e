// What flies between the board and the counters above it.
#include <algorithm>
#include <cmath>
#include <string>

#include "engine/draw/Sprite.h"
#include "engine/motion/Animator.h"
#include "engine/scene/Templates.h"
#include "hud/Templates.h"
#include "hud/bar/FlyTargetControl.h"
#include "hud/bar/flyTarget_2Control.h"
#include "pieces/EffectBuild.h"

using engine::Clip;
using engine::Color;
using engine::Emitter;
using engine::Motion;
using engine::Pose;
using engine::Vec2;
using namespace effects;

namespace {

constexpr double kFlight = 1.1;

// Unseen while what it stands for breaks; then it springs out of the pieces, small.
Motion LiftOff() {
  return {[](Pose& pose, float t, Vec2) {
            constexpr float kFrom = 0.2f, kGrowing = 0.2f;
            const float share = std::clamp((t - kFrom) / kGrowing, 0.f, 1.f);
            pose.scale = pose.scale * engine::Eased(engine::Ease::OutBack, share);
            if (share == 0) pose.tint.a = 0;
          },
          {}};
}

// Most set off at once. Some wait half a second or less on the board, and stir meanwhile.
Clip Departure(std::string name, double wait = 0, Motion stir = Motion::Pop(1.2f)) {
  if (wait == 0) return {.name = std::move(name), .length = kFlight, .motion = {LiftOff()}};
  return {.name = std::move(name), .length = wait, .motion = {Motion::ScaleIn(), stir}};
}

// A picture in a bubble of light, with a trail.
engine::Sprite& AddToken(SceneObject& object, std::string picture, float size = 0.42f) {
  AddPicture(object, "Shine",
             {.sprite = "effects/token", .size = {size * 2.2f, size * 2.2f}, .additive = false, .order = 5});
  AddSpray(
      object,
      {.emitter = Emitter::Trail, .count = 6, .life = 0.25f, .spread = 0.5f, .color = kGold, .loops = true});
  return AddPicture(object, "Picture",
                    {.sprite = std::move(picture), .size = {size, size}, .additive = false, .order = 6});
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

// They aren't broken but carried, whole.
void BuildFlyingPuzzle(SceneObject& object) {
  object.Add<Animator>().Use({{.name = "Fly", .length = kFlight, .motion = {Motion::Pop(1.2f)}}}, "Fly");
  AddToken(object, "obstacles/mystery", 0.8f);
}

// Its counter falls 0.7 seconds after it has arrived. Until then it sinks in.
void BuildFlyingFruit(SceneObject& object) {
  object.Add<flyTarget_2Control>().Ani = object.Add<Animator>().Use(
      {{.name = "flyTarget_7", .length = kFlight, .motion = {Motion::Pop(1.2f)}},
       {.name = "flyTarget_8", .length = 0.7, .motion = {Swell(1, 0.4f), Shrink()}}});
  AddToken(object, "jewels/fruit", 0.8f);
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
  AddWave(object, 1.7f, kGold, kHit, 1);
}

// The board is dealt anew.
void BuildShuffle(SceneObject& object) {
  LastFor(object, 0.8);
  AddPart(object, "Rays", {.sprite = "effects/rays", .size = {7, 7}}, {Swell(0.3f, 1), Vanish()});
  AddPart(object, "Arrows", {.sprite = "ui/shuffle", .size = {2.4f, 2.4f}, .additive = false, .order = 2},
          {Swell(0.4f, 1.3f), Motion::Spin(-1), Vanish()});
}

}  // namespace

void BuildOwnToken(SceneObject& object, std::string picture, std::string clip, double wait) {
  FlyTargetControl& control = object.Add<FlyTargetControl>();
  control.FlyAni = object.Add<Animator>().Use({Departure("flyTarget_A"), Departure(std::move(clip), wait)});
  control.targetPic = AddToken(object, std::move(picture));
  control.keepsPicture = true;
}

void AddFlightTemplates(engine::Templates& templates) {
  templates.Add("Effects/FlyTargetEffect", BuildObjectiveToken);
  templates.Add("Effects/FlyTarget2Effect", BuildFlyingFruit);
  templates.Add("Effects/FlyTarget3Effect", BuildFlyingPuzzle);
  templates.Add("Effects/Prop4Effect", BuildShuffle);
  templates.Add("Effects/EndShootingEffect", BuildEndShooting);
}
