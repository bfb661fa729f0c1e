// Lights that the pools keep for whoever wants one.
#include "obstacles/Kinds.h"
#include "obstacles/effects/RocketControl.h"
#include "pieces/EffectBuild.h"

using namespace effects;

namespace {

constexpr engine::Color kLaser = engine::Color::Rgb(0x7cf0ff);

void BuildRocket(SceneObject& object) {
  static const engine::ClipTable clips = {
      {.name = "Rocket0", .length = 0.3, .loop = true, .motion = {engine::Motion::Rock(4)}},
      {.name = "Rocket1", .length = 0.45, .loop = true, .motion = {engine::Motion::Rock(7)}}};
  object.Add<RocketControl>().RocketAni = object.Add<Animator>().Use(clips);
  AddPicture(object, "Rocket", {.sprite = "effects/line_rocket", .size = {1.5f, 0.75f}, .additive = false})
      .Object()
      .SetLocalRotation(90);  // flyers head upwards
}

void BuildGoldGlow(SceneObject& object) {
  AddPicture(object, "Light",
             {.sprite = "effects/glow",
              .size = {1.4f, 1.4f},
              .color = kGold,
              .layer = engine::SortingLayer::GameBoard});
}

void BuildLaserEnergy(SceneObject& object) {
  LastFor(object, 0.5, {Swell(0.4f, 1), Shrink()});
  AddPicture(object, "Spark", {.sprite = "effects/spark", .color = kLaser});
}

void BuildLaserFull(SceneObject& object) {
  LastFor(object, 0.6);
  AddWave(object, 3, kLaser);
}

}  // namespace

void AddLights(Kinds& kinds) {
  kinds.templates.Add("Effects/RocketEffect", BuildRocket);
  kinds.templates.Add("Effects/GoldGlow", BuildGoldGlow);
  kinds.templates.Add("Effects/LaserEnergy", BuildLaserEnergy);
  kinds.templates.Add("Effects/LaserAddMaxEffect", BuildLaserFull);
}
