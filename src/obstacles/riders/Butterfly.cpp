#include "obstacles/riders/Butterfly.h"

#include <cmath>
#include <numbers>

#include "board/Colors.h"
#include "board/Level.h"
#include "board/PoolManager.h"
#include "obstacles/Kinds.h"
#include "obstacles/riders/BuildRider.h"
#include "obstacles/riders/Darts.h"
#include "obstacles/riders/FlyColor.h"
#include "pieces/EffectBuild.h"
#include "pieces/JewelColors.h"
#include "pieces/PieceTemplates.h"
#include "play/GameManager.h"

using namespace effects;
using engine::Motion;

void Butterfly::OnHit() {
  PoolManager::current->GetPooledJewelShatter(Object().tag)->SetPosition(Object().Position());
}

void Butterfly::SetColor(std::string_view color) {
  if (color.empty()) return;
  Object().tag = color;
  if (!JewelPicture(color).empty()) spriteRenderer->picture = "jewels/butterfly_" + Object().tag;
}

void SendFlyer(Cell from, std::string_view color, bool isDarts) {
  PoolManager& pools = *PoolManager::current;
  Ref<SceneObject> flyer = isDarts ? pools.GetPooledDartsFlyEffect() : pools.GetPooledButterflyFly(color);
  if (!flyer) flyer = SceneObject::Make("Flyer");
  if (const Ref<FlyColor> carried = flyer->Get<FlyColor>()) {
    carried->color = color;
    carried->tinted->color = JewelGlow(color);
  }
  flyer->SetPosition({static_cast<float>(from.Column), static_cast<float>(from.Row)});
  GameManager& game = *GameManager::current;
  game.aaa(flyer, game.level->GetLeavesSpreadAtLocation(from.Column, from.Row), isDarts);
}

namespace {

// The wings close by that much and open again, within that share of the clip.
Motion Flap(float by, float share) {
  return {[](engine::Pose& pose, float t, engine::Vec2 flap) {
            if (t < flap.y) pose.scale.x *= 1 - flap.x * std::sin(t / flap.y * std::numbers::pi_v<float>);
          },
          {by, share}};
}

void BuildButterfly(SceneObject& object) {
  static const engine::ClipTable clips = {
      {.name = "Idle", .length = 2.4, .loop = true, .motion = {Flap(0.2f, 0.25f)}}};
  Jewel& piece = AddPiece(object, "blue");
  object.Add<Butterfly>().spriteRenderer = AddBody(piece, "jewels/butterfly_blue");
  AddBodyClips(piece, clips, "Idle");
}

void BuildDarts(SceneObject& object, const std::string& color) {
  object.Add<Darts>().spriteRenderer = AddBody(AddPiece(object, color), "jewels/dart_" + color);
}

// It draws a trail of its colour.
SceneObject& BuildFlyer(SceneObject& object, const std::string& picture, const engine::ClipTable& clips) {
  object.Add<FlyColor>().tinted =
      AddSpray(object, {.emitter = engine::Emitter::Trail, .count = 12, .life = 0.35f, .loops = true});
  SceneObject& body =
      AddPicture(object, "Body", {.sprite = picture, .size = {1.15f, 1.15f}, .additive = false, .order = 5})
          .Object();
  body.Add<Animator>().Use(clips, clips.First()->name);
  return body;
}

void BuildFlyingButterfly(SceneObject& object, const std::string& color) {
  static const engine::ClipTable clips = {
      {.name = "JewelButterfly_Fly", .length = 0.16, .loop = true, .motion = {Flap(0.6f, 1)}}};
  object.tag = color;
  BuildFlyer(object, "jewels/butterfly_" + color, clips);
}

void BuildFlyingDart(SceneObject& object) {
  static const engine::ClipTable clips = {
      {.name = "Darts_Fly", .length = 0.3, .loop = true, .motion = {Motion::Spin(-1)}},
      {.name = "Darts_Hit",
       .length = 0.3,
       .motion = {Motion::Rock(20), Shrink()},
       .end = engine::AtEnd::Hide}};
  BuildFlyer(object, "ui/objective_dart", clips);
}

void BuildTargetMark(SceneObject& object) {
  static const engine::ClipTable clips = {
      {.name = "Appear", .length = 0.2, .motion = {Swell(1.8f, 1), Motion::FadeIn()}, .next = "Aim"},
      {.name = "Aim", .length = 0.4, .loop = true, .motion = {Motion::Breathe(0.07f)}}};
  object.Add<Animator>().Use(clips, "Appear");
  AddPicture(object, "Mark", {.sprite = "effects/target", .size = {1.15f, 1.15f}, .additive = false});
}

void BuildButterflyHit(SceneObject& object) {
  LastFor(object, 0.45);
  AddWave(object, 1.6f, kGold);
  AddSpray(object, {.emitter = engine::Emitter::Stars, .count = 6, .life = 0.45f, .spread = 0.7f});
}

// A cross over the four cells that it hits.
void BuildDartsHit(SceneObject& object) {
  LastFor(object, 0.4);
  for (const float turn : {0.f, 90.f}) {
    AddPart(object, "Arm",
            {.sprite = "effects/streak", .size = {3.2f, 0.6f}, .color = kGold, .additive = false},
            {Swell(0.3f, 1), Narrow()})
        .Object()
        .SetLocalRotation(turn);
  }
  AddPart(object, "Star", {.sprite = "effects/star_burst", .additive = false, .order = 2},
          {Swell(0.6f, 1.5f), Shrink()});
  AddWave(object, 2.6f, kGold);
}

}  // namespace

void AddButterflies(Kinds& kinds) {
  engine::Templates& templates = kinds.templates;
  templates.Add("Pieces/Butterfly", BuildButterfly);
  for (const std::string_view name : colors::kDealt) {
    const std::string color(name);
    templates.Add("Pieces/Darts_" + color, [color](SceneObject& object) { BuildDarts(object, color); });
    templates.Add("Effects/ButterflyFly_" + color,
                  [color](SceneObject& object) { BuildFlyingButterfly(object, color); });
  }
  templates.Add("Effects/DartsFlyEffect", BuildFlyingDart);
  templates.Add("Effects/DartsSelected", BuildTargetMark);
  templates.Add("Effects/ButterflyHitEffect", BuildButterflyHit);
  templates.Add("Effects/DartsHitEffect", BuildDartsHit);
  kinds.objectives.Add({.name = "Butterfly", .icon = "ui/objective_butterflies", .way = Way::AtOnce});
  kinds.objectives.Add({.name = "Darts", .icon = "ui/objective_darts", .way = Way::AtOnce});
}
