// What bursts and flies when pieces go, and what shines on them before. Each ends by itself, within a second
// unless two orbs meet; what a piece carries ends with the piece.
#include "pieces/effects/EffectTemplates.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "board/PoolManager.h"
#include "core/effects/WaitedClips.h"
#include "engine/draw/Particles.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/WorldText.h"
#include "engine/motion/Animator.h"
#include "engine/scene/Templates.h"
#include "obstacles/ChangeSpriteByColor.h"
#include "pieces/EffectBuild.h"
#include "pieces/JewelColors.h"
#include "pieces/effects/BarEffectOrb2Control.h"
#include "pieces/effects/EffectPart.h"
#include "pieces/effects/EffectShapes.h"
#include "pieces/effects/JewelBombForwardShakeControl.h"
#include "pieces/effects/JewelForwardShakeControl.h"
#include "pieces/effects/RocketPair.h"
#include "pieces/effects/ShatterEffectOrbControl.h"
#include "pieces/feedback/JewelScore.h"
#include "pieces/feedback/TimeBonusControl.h"
#include "pieces/feedback/TimeBonusFlyEffectControl.h"
#include "pieces/looks/JewelMagicTipsControl.h"
#include "state/config/Configure.h"

using engine::AtEnd;
using engine::Clip;
using engine::ClipTable;
using engine::Color;
using engine::Emitter;
using engine::Motion;
using engine::Pose;
using engine::SortingLayer;
using engine::Track;
using engine::Vec2;

using namespace effects;

namespace {

constexpr Color kViolet = Color::Rgb(0xe0a0ff);

// --- A piece goes ---

void BuildShatter(SceneObject& object, const std::string& color) {
  object.tag = color;
  LastFor(object, 0.5);
  const Color tint = JewelGlow(color);
  AddPart(object, "Jewel", {.sprite = JewelPicture(color), .additive = false, .order = 2},
          {Swell(1, 1.3f), Shrink()}, 0, 0.24f);
  AddPart(
      object, "Burst",
      {.sprite = "effects/blast_star", .size = {1.15f, 1.15f}, .color = tint, .additive = false, .order = -1},
      {Swell(0.6f, 1), Shrink()}, 0.08f, 0.36f);
  AddSpray(object,
           {.emitter = Emitter::Shards, .count = 3, .life = 0.5f, .spread = 0.9f, .color = tint, .size = 2});
}

void BuildOrbShatter(SceneObject& object) {
  object.tag = "orb";
  LastFor(object, 0.5);
  AddPart(object, "Rays", {.sprite = "effects/rays", .size = {3, 3}},
          {Swell(0.3f, 1), Motion::Spin(0.1f), Vanish()});
  AddPart(object, "Orb", {.sprite = "jewels/orb", .additive = false}, {Swell(1, 1.6f), Vanish()}, 0, 0.4f);
  AddWave(object, 3, kViolet, 0.05f, 0.8f);
  AddSpray(object, {.emitter = Emitter::Stars, .count = 10, .life = 0.5f});
  SceneObject& power = object.AddChild("Power");
  AddSpray(power, {.emitter = Emitter::Sparks, .count = 18, .life = 0.5f, .spread = 1.6f, .color = kGold});
  object.Add<ShatterEffectOrbControl>().ShowWithPopwer = power;
}

// --- Lines ---

constexpr float kSweep = 12;  // cells in the time that the beam lasts: just ahead of what it hits

void BuildBeam(SceneObject& object) {
  LastFor(object, 0.4);
  RocketPair& pair = object.Add<RocketPair>();
  pair.glow = AddTrail(object, {2 * kSweep, 0.7f});
  pair.core = AddTrail(object, {2 * kSweep, 0.24f});
  for (const float way : {-1.f, 1.f}) {
    engine::Sprite& rocket = AddPart(
        object, "Rocket", {.sprite = "effects/line_rocket", .size = {2, 1}, .additive = false, .order = 3},
        {Fly({way * kSweep, 0})});
    rocket.mirrored = way < 0;
    (way < 0 ? pair.back : pair.ahead) = rocket.Object().Add<BurnsOut>();
  }
}

void BuildBeamCentre(SceneObject& object) {
  LastFor(object, 0.3);
  AddPart(object, "Star", {.sprite = "effects/star_burst", .additive = false, .order = 2},
          {Swell(0.6f, 1.6f), Shrink()});
  AddWave(object, 2, kGold);
}

// --- Bombs ---

// It is left where the fire was, and drifts apart.
void AddSmoke(SceneObject& blast) {
  constexpr Vec2 kWays[] = {{-1.2f, 0.7f}, {0.2f, 1.4f}, {1.3f, 0.5f}, {0.7f, -0.9f}, {-0.8f, -0.7f}};
  float size = 1.5f;
  for (const Vec2 way : kWays) {
    AddPart(blast, "Smoke",
            {.sprite = "effects/puff",
             .size = {size, size},
             .color = Color{1, 1, 1, 0.85f},
             .additive = false,
             .order = 2},
            {Drift(way), Fly({0, 0.4f}), Swell(0.6f, 1), Shrink(), Vanish()}, 0.2f, 0.4f + size * 0.4f);
    size -= 0.12f;
  }
}

void BuildBombBlast(SceneObject& object) {
  LastFor(object, 0.8);
  JewelBombForwardShakeControl& control = object.Add<JewelBombForwardShakeControl>();
  control.jewel = nullptr;  // it has gone by now
  control.colored = {
      AddPart(object, "Spikes",
              {.sprite = "effects/blast_star", .size = {3.9f, 3.9f}, .additive = false, .order = 3},
              {Swell(0.3f, 1), Shrink()}, 0, 0.22f),
      AddWave(object, 5.8f, {}, 0.02f, 0.45f),
  };
  AddPart(object, "Fire", {.sprite = "effects/blast", .size = {2.9f, 2.9f}, .additive = false, .order = 4},
          {Swell(0.35f, 1.1f), Shrink()}, 0, 0.36f);
  AddSmoke(object);
  AddSpray(object, {.emitter = Emitter::Sparks, .count = 8, .life = 0.5f, .spread = 1.9f, .color = kGold});
}

// The match waits until the bomb has shaken.
void BuildBombShake(SceneObject& object) {
  object.Add<Animator>().Use(
      {Waited("BombMatch_baozha", {.motion = {Motion::Shake(0.1f), Swell(1, 1.45f), Motion::Glow(0.4f)}})},
      "BombMatch_baozha");
  JewelBombForwardShakeControl& control = object.Add<JewelBombForwardShakeControl>();
  control.jewel = AddPicture(object, "Jewel", {.additive = false});
  control.colored = {AddPart(object, "Light", {.sprite = "effects/glow", .size = {2.4f, 2.4f}, .order = -1},
                             {Swell(0.5f, 1), Motion::FadeIn()})};
}

// --- Two specials meet ---

// They draw apart, circle each other ever faster and dash together. `angle` is where this one begins.
Track Orbit(const char* special, float angle) {
  constexpr int kKeys = 30;
  constexpr float kSeconds = 0.5f, kHalfTurn = std::numbers::pi_v<float>;
  Track track{.of = Track::Of::Place, .child = special, .keys = {}};
  for (int i = 0; i <= kKeys; ++i) {
    const float t = static_cast<float>(i) / kKeys, now = angle - 2.5f * kHalfTurn * t * t;
    const float far = 0.5f * (1 - t * t) + 0.4f * std::sin(t * kHalfTurn);
    track.keys.push_back({t * kSeconds, {far * std::cos(now), far * std::sin(now)}, engine::Ease::Linear});
  }
  return track;
}

// Whoever swapped them waits for the end.
Clip Meeting(std::string_view name, float angle) {
  return Waited(name,
                {.tracks = {Orbit("First", angle + std::numbers::pi_v<float>), Orbit("Second", angle)}});
}

void BuildMeeting(SceneObject& object) {
  object.Add<Animator>().Use(
      {Meeting("JewelForwardShake_A", 0), Meeting("JewelForwardShake2_A", std::numbers::pi_v<float> / 2)},
      "JewelForwardShake_A");
  AddDusk(object);
  AddPart(object, "Rays", {.sprite = "effects/rays", .size = {3.5f, 3.5f}, .order = -1},
          {Swell(0.3f, 1), Motion::Spin(0.15f), Motion::FadeIn()});
  JewelForwardShakeControl& control = object.Add<JewelForwardShakeControl>();
  for (int i = 0; i < 2; ++i) {
    control.specials[i] =
        AddPart(object, i == 0 ? "First" : "Second",
                {.size = {1.7f, 1.7f}, .additive = false, .order = 1 + i}, {Swell(0.6f, 1)});
  }
}

// An orb whirls around the other one, faster and closer, until the board goes. Its cradle stays upright.
Motion Whirl(float turns, float side) {
  return {[](Pose& pose, float t, Vec2 by) {
            const float angle = -by.x * 2 * std::numbers::pi_v<float> * t * t;
            const float far = 0.5f * (1 - t * t) + 0.7f * std::sin(t * std::numbers::pi_v<float>);
            pose.offset = pose.offset + Vec2{std::cos(angle), std::sin(angle)} * (far * by.y);
          },
          {turns, side}};
}

void BuildOrbMeeting(SceneObject& object, bool twice) {
  constexpr double kWhirl = 2, kBurst = 0.4;  // the first is what the controller waits for
  const auto clip = [](std::string name) {
    return Clip{.name = std::move(name), .length = kWhirl + kBurst, .end = AtEnd::Hide};
  };
  const std::string name = twice ? "JewelForwardOrbShake_Double_H" : "JewelForwardOrbShake_A";
  object.Add<Animator>().Use(
      {clip(name), clip(twice ? "JewelForwardOrbShake_Double_S" : "JewelForwardOrbShake2_A")}, name);
  constexpr float kTurn = static_cast<float>(kWhirl / (kWhirl + kBurst));
  AddDusk(object, kTurn);
  AddPart(object, "Rays", {.sprite = "effects/rays", .size = {4.2f, 4.2f}, .order = -1},
          {Swell(0.1f, 1), Motion::Spin(0.5f), Motion::FadeIn()}, 0.1f, kTurn);
  for (const float side : {-1.f, 1.f}) {
    AddPart(object, "Orb", {.sprite = "jewels/orb", .size = {2, 2}, .additive = false},
            {Swell(0.5f, 1), Whirl(twice ? 7 : 5, side)}, 0, kTurn);
  }
  AddPart(object, "Star", {.sprite = "effects/star_burst", .size = {4, 4}, .additive = false, .order = 2},
          {Swell(0.4f, 1), Shrink()}, kTurn, 0.96f);
  float across = 12;
  for (const char* color : {"pink", "yellow", "blue"})
    AddWave(object, across -= 1.2f, JewelGlow(color), kTurn, 1);
}

// --- An orb strikes ---

// It is one cell long and lies to the left of its place; the orb stretches it. A rule of the game: only what
// a beam has reached becomes a special. The orb hides it.
void BuildOrbBeam(SceneObject& object) {
  BarEffectOrb2Control& control = object.Add<BarEffectOrb2Control>();
  object.Add<Animator>().Use({{.name = "Shoot",
                               .length = 0.1,
                               .motion = {Lengthen()},
                               .call = engine::Call(&BarEffectOrb2Control::ShowEffect),
                               .next = "Shine"},
                              {.name = "Shine", .length = 0.16, .loop = true},
                              {.name = "Fade", .length = 0.12, .motion = {Vanish()}}},
                             "Shoot");
  Lightning& beam = object.Add<Lightning>();
  beam.layer = SortingLayer::Effect;
  control.beam = beam;
}

void BuildImpact(SceneObject& object) {
  LastFor(object, 0.35);
  AddPart(object, "Star", {.sprite = "effects/spark"}, {Swell(0.4f, 1.3f), Shrink()});
  AddWave(object, 1.5f, kViolet);
  AddSpray(object, {.emitter = Emitter::Sparks, .count = 4, .life = 0.35f, .spread = 0.8f});
}

// --- What pieces carry ---

// Sparks run out along the line, for as long as the piece is a special.
void BuildLineGlow(SceneObject& object) {
  object.Add<Animator>().Use({{.name = "Shine", .length = 1.6, .loop = true}}, "Shine");
  for (const float way : {-0.7f, 0.7f}) {
    AddPart(object, "Spark",
            {.sprite = "effects/spark", .size = {0.8f, 0.8f}, .order = 3, .layer = SortingLayer::GameBoard},
            {Drift({way, 0}), Flare()}, 0, 0.6f);
  }
}

// A flame flickers at its end, and throws sparks.
void BuildFuse(SceneObject& object) {
  object.Add<Animator>().Use({{.name = "Burn", .length = 0.45, .loop = true}}, "Burn");
  SceneObject& tip = object.AddChild("Tip");
  tip.SetLocalPosition({0.41f, 0.41f});
  tip.SetLocalScale(0.6f);
  AddPart(tip, "Flame",
          {.sprite = "effects/spark", .color = kGold, .order = 3, .layer = SortingLayer::GameBoard},
          {Motion::Breathe(0.35f), Motion::Spin(0.25f)});
  engine::Particles& sparks = AddSpray(
      tip,
      {.emitter = Emitter::Sparks, .count = 7, .life = 0.5f, .spread = 0.5f, .color = kGold, .loops = true});
  sparks.layer = SortingLayer::GameBoard;
  sparks.order = 3;
}

// Rays turn behind a laser, and ring after ring leaves it.
void BuildLaserLight(SceneObject& object) {
  constexpr Color kLight = Color::Rgb(0x7cf0ff);
  object.Add<Animator>().Use({{.name = "Shine", .length = 1.2, .loop = true}}, "Shine");
  AddPart(object, "Rays",
          {.sprite = "effects/rays", .size = {1.7f, 1.7f}, .color = kLight, .layer = SortingLayer::GameBoard},
          {Motion::Spin(0.25f)});
  AddPart(object, "Core", {.sprite = "effects/spark", .order = 3, .layer = SortingLayer::GameBoard},
          {Motion::Spin(-0.25f)});
  AddWave(object, 1.3f, kLight);
}

// A new special. It lasts longer than it is seen: the piece hides it.
void BuildFlash(SceneObject& object) {
  object.Add<Animator>().Use({{.name = "Flash", .length = 0.4}}, "Flash");
  AddWave(object, 1.9f, kGold, 0, 0.99f);
  ChangeSpriteByColor& control = object.Add<ChangeSpriteByColor>();
  control.Render =
      AddPart(object, "Jewel", {.color = Color{1, 1, 1, 0.3f}}, {Swell(1, 1.5f), DieDown()}, 0, 0.99f);
  for (const char* color : {"red", "green", "blue", "pink", "yellow"})
    control.sprites.push_back(JewelPicture(color));
  AddSpray(object, {.emitter = Emitter::Sparks, .count = 6, .life = 0.4f, .color = kGold});
}

// A hint. The jewel itself seems to light up.
void BuildHintGlow(SceneObject& object) {
  object.Add<Animator>().Use({{.name = "JewelTipsAll", .length = 0.8, .loop = true, .motion = {Flare()}}},
                             "JewelTipsAll");
  JewelMagicTipsControl& control = object.Add<JewelMagicTipsControl>();
  control.Glow = AddPicture(object, "Glow",
                            {.sprite = "jewels/hint_glow",
                             .size = {1.35f, 1.35f},
                             .additive = false,
                             .layer = SortingLayer::GameBoard});
  control.Icon = AddPicture(object, "Icon",
                            {.color = Color{1, 1, 1, 0.25f}, .order = 5, .layer = SortingLayer::GameBoard});
}

// A glint now and then.
void BuildShine(SceneObject& object) {
  LastFor(object, 0.5);
  engine::Sprite& glint =
      AddPart(object, "Glint",
              {.sprite = "effects/spark", .size = {0.6f, 0.6f}, .order = 3, .layer = SortingLayer::GameBoard},
              {Flare(), Swell(0.3f, 1), Motion::Spin(0.2f)});
  glint.Object().SetLocalPosition({-0.2f, 0.22f});
}

// More moves, or an item of a festival.
void BuildMarker(SceneObject& object, int moves) {
  TimeBonusControl& control = object.Add<TimeBonusControl>();
  control.IsAddCollect = moves == 0;
  if (moves > 0) control.AddMove = moves;
  object.Add<Animator>().Use(
      {{.name = "CollectBonusAppear", .length = 0.3, .motion = {Motion::ScaleIn()}},
       Waited("CollectBonus", {.motion = {Fly({0, 0.6f}), Motion::Pop(1.4f), Vanish()}})},
      "CollectBonusAppear");
  AddPicture(object, "Badge",
             {.sprite = moves > 0 ? "ui/badge" : "ui/festival",
              .size = moves > 0 ? engine::Vec2{0.46f, 0.46f} : engine::Vec2{0.6f, 0.6f},
              .additive = false,
              .order = 6,
              .layer = SortingLayer::GameBoard});
  if (moves == 0) return;
  engine::WorldText& number = object.AddChild("Number").Add<engine::WorldText>();
  number.text = "+" + std::to_string(moves);
  number.style = {.size = 0.26f, .outlineWidth = 0.03f};
  number.layer = SortingLayer::GameBoard;
  number.order = 7;
}

void BuildFlyingMoves(SceneObject& object) {
  object.Add<Animator>().Use({{.name = "TimeBonusAppearA", .length = 0.5, .motion = {Motion::ScaleIn()}},
                              {.name = "TimeBonusFlyEffect", .length = 1},
                              {.name = "TimeBonusFlyEnd",
                               .length = 0.25,
                               .motion = {Motion::Pop(1.5f), Vanish()},
                               .end = AtEnd::Hide}});
  TimeBonusFlyEffectControl& control = object.Add<TimeBonusFlyEffectControl>();
  AddSpray(object, {.emitter = Emitter::Trail, .count = 16, .life = 0.4f, .color = kGold, .loops = true});
  const auto addNumber = [&](const char* text) {
    engine::WorldText& number = object.AddChild(text).Add<engine::WorldText>();
    number.text = text;
    number.style = {.size = 0.8f, .color = kGold, .outlineWidth = 0.08f};
    number.layer = SortingLayer::UILayer;
    return Look<SceneObject>(number.Object());
  };
  control.Add3 = addNumber("+3");
  control.Add5 = addNumber("+5");
}

// --- The hammer ---

// Swings down on the cell and hits it after 0.2 seconds.
Motion Swing() {
  return {[](Pose& pose, float t, Vec2) {
            const float way = engine::Eased(engine::Ease::InCubic, t);
            pose.turn += engine::Lerp(-45, 35, way);
            pose.offset =
                pose.offset + Vec2{engine::Lerp(0.75f, 0.45f, way), engine::Lerp(0.45f, -0.05f, way)};
          },
          {}};
}

void BuildHammer(SceneObject& object) {
  constexpr float kHit = 0.45f;
  LastFor(object, 0.45);
  AddPart(object, "Hammer",
          {.sprite = "ui/hammer",
           .size = {1.5f, 1.5f},
           .additive = false,
           .order = 3,
           .layer = SortingLayer::Cage},
          {Swing()}, 0, kHit)
      .mirrored = true;
  AddPart(object, "Star", {.sprite = "effects/star_burst", .order = 2}, {Swell(0.6f, 2), Vanish()}, kHit, 1);
  AddWave(object, 2.4f, kGold, kHit, 1);
}

void BuildDust(SceneObject& object) {
  LastFor(object, 0.5);
  AddSpray(object, {.emitter = Emitter::Smoke, .count = 5, .life = 0.4f, .spread = 0.8f});
}

// --- Numbers, marks and cells ---

// Comes out of the splinters and rises.
Motion Rise(float height) {
  return {[](Pose& pose, float t, Vec2 by) {
            pose.offset.y += by.y * engine::Eased(engine::Ease::OutCubic, t);
            pose.tint.a *= t < 0.16f ? 0 : std::min(1.f, (1 - t) * 5);
          },
          {0, height}};
}

void BuildScore(SceneObject& object) {
  LastFor(object, 0.8, {Rise(0.6f)});
  engine::WorldText& number = object.Add<engine::WorldText>();
  number.layer = SortingLayer::Cage;
  object.Add<JewelScore>().number = number;
}

void BuildSelection(SceneObject& object) {
  object.Add<Animator>().Use(
      {{.name = "Selected", .length = 0.9, .loop = true, .motion = {Motion::Breathe(0.04f)}}}, "Selected");
  AddPicture(object, "Frame", {.sprite = "jewels/selection", .size = {1.08f, 1.08f}, .additive = false});
}

void BuildSwapArrow(SceneObject& object) {
  LastFor(object, 0.25, {Vanish()});
  AddPicture(object, "Light",
             {.sprite = "effects/glow",
              .size = {2, 1},
              .color = Color{1, 1, 1, 0.5f},
              .layer = SortingLayer::GameBoard});
}

// A lit cell, behind its piece.
void BuildCellHighlight(SceneObject& object) {
  const auto clip = [](std::string name, double length) {
    return Clip{.name = std::move(name), .length = length, .motion = {Vanish()}, .end = AtEnd::Hide};
  };
  object.Add<Animator>().Use(
      {clip("CellHighlight", 0.4), clip("CellHighlight2", 0.3), clip("CellHighlight3", 0.25),
       clip("CellHighlight4", 0.35), clip("CellHighlight5", 1)},
      "CellHighlight");
  AddPicture(object, "Light",
             {.sprite = "jewels/cell_highlight",
              .color = Color{1, 1, 1, 0.4f},
              .additive = false,
              .layer = SortingLayer::GameBoard});
}

void BuildStars(SceneObject& object) {
  LastFor(object, 0.45);
  AddPart(object, "Light", {.sprite = "effects/glow", .color = Color{1, 0.9f, 0.6f, 0.8f}},
          {Swell(0.5f, 1.2f), Vanish()}, 0, 0.6f);
  AddSpray(object, {.emitter = Emitter::Stars, .count = 5, .life = 0.45f, .spread = 0.6f});
}

void BuildSweepStop(SceneObject& object) {
  LastFor(object, 0.35);
  AddPart(object, "Light", {.sprite = "effects/star_burst", .size = {0.8f, 1.4f}},
          {Swell(0.5f, 1.1f), Vanish()});
  AddSpray(
      object,
      {.emitter = Emitter::Leaves, .count = 5, .life = 0.35f, .spread = 0.7f, .color = Color::Rgb(0x4fe0c8)});
}

}  // namespace

void AddEffectTemplates(engine::Templates& templates) {
  for (const std::string_view name : PoolManager::Colors) {
    const std::string color(name);
    if (color == "orb") continue;
    templates.Add(Configure::JewelShine(color), BuildShine);
    if (color == "random") continue;  // it has a colour by the time it breaks
    templates.Add("Effects/ShatterEffect_" + color,
                  [color](SceneObject& object) { BuildShatter(object, color); });
  }
  templates.Add("Effects/ShatterEffect_orb", BuildOrbShatter);

  templates.Add("Effects/BarEffect", BuildBeam);
  templates.Add("Effects/SilverExplosionsCell", BuildBeamCentre);
  templates.Add("Effects/BarEffectBoom", BuildBeamCentre);
  templates.Add("Effects/LilipadHardStop", BuildSweepStop);
  templates.Add("Effects/GoldExplosion", BuildBombBlast);
  templates.Add("Effects/JewelBombForwardShake", BuildBombShake);
  templates.Add("Effects/JewelForwardShake", BuildMeeting);
  templates.Add("Effects/JewelForwardOrbShake", [](SceneObject& object) { BuildOrbMeeting(object, false); });
  templates.Add("Effects/JewelForwardOrb2Shake", [](SceneObject& object) { BuildOrbMeeting(object, true); });
  templates.Add("Effects/SilverEffect", BuildOrbBeam);
  templates.Add("Effects/OrbShooting", BuildImpact);

  templates.Add("Effects/JewelSilver", BuildLineGlow);
  templates.Add("Effects/JewelFire", BuildFuse);
  templates.Add("Effects/JewelLaser", BuildLaserLight);
  templates.Add("Effects/JewelBarEffectBoom", BuildFlash);
  templates.Add("Effects/JewelTipsBlue", BuildHintGlow);
  templates.Add("Effects/TimeBonus", [](SceneObject& object) { BuildMarker(object, 5); });
  templates.Add("Effects/TimeBonus3", [](SceneObject& object) { BuildMarker(object, 3); });
  templates.Add("Effects/CollectItem", [](SceneObject& object) { BuildMarker(object, 0); });
  templates.Add("Effects/TimeBonusFly", BuildFlyingMoves);

  templates.Add("Effects/Thunderbolt", BuildHammer);
  templates.Add("Effects/Dust", BuildDust);
  templates.Add("Effects/JewelScore", BuildScore);
  templates.Add("Effects/SelectJewel", BuildSelection);
  templates.Add("Effects/ChangeJewel", BuildSwapArrow);
  templates.Add("Effects/CellHighlight", BuildCellHighlight);
  templates.Add("Effects/StarSpawnEffect", BuildStars);
}
