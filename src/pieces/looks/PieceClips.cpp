#include "pieces/looks/PieceClips.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/motion/Animator.h"
#include "pieces/Jewel.h"

using engine::Motion;
using engine::Pose;
using engine::Vec2;

namespace {

float Wave(float share, float count) { return std::sin(share * count * 2 * std::numbers::pi_v<float>); }

// Shivers faster than anything else moves, more and more: something is about to happen.
Motion Tremble(float width) {
  return {[](Pose& pose, float t, Vec2 by) {
            constexpr float kSwings = 30;
            const float strength = by.x * (0.4f + 0.6f * t);
            pose.offset = pose.offset + Vec2{strength * Wave(t, kSwings), strength * Wave(t, kSwings * 0.7f)};
          },
          {width, 0}};
}

// Leans that way and comes back.
Motion Nudge(Vec2 way) {
  return {[](Pose& pose, float t, Vec2 by) { pose.offset = pose.offset + by * Wave(t, 0.5f); }, way};
}

// Longer one way, thinner the other.
Motion Stretch(Vec2 by) {
  return {[](Pose& pose, float t, Vec2 most) {
            const float pull = Wave(t, 0.5f);
            pose.scale = {pose.scale.x * (1 + most.x * pull), pose.scale.y * (1 + most.y * pull)};
          },
          by};
}

// Three times it sets off that way, a little longer than wide, and comes back.
Motion Beckon(Vec2 way) {
  return {[](Pose& pose, float t, Vec2 by) {
            const float beat = std::min(1.f, std::fmod(t * 3, 1.f) / 0.75f);
            const float pull = Wave(beat, 0.5f) * Wave(beat, 0.5f), longer = std::abs(by.x) - std::abs(by.y);
            pose.offset = pose.offset + by * (0.3f * pull);
            pose.scale = {1 + (0.06f + 0.07f * longer) * pull, 1 + (0.06f - 0.07f * longer) * pull};
          },
          way};
}

// Three times it swells and wags.
Motion Call(float size, float degrees) {
  return {[](Pose& pose, float t, Vec2 by) {
            const float beat = std::min(1.f, std::fmod(t * 3, 1.f) / 0.75f);
            const float swell = Wave(beat, 0.5f) * Wave(beat, 0.5f);
            pose.scale = pose.scale * (1 + by.x * swell);
            pose.turn += by.y * swell * Wave(beat, 2);
          },
          {size, degrees}};
}

// Two beats and a rest, like a heart.
Motion Throb(Vec2 by) {
  return {[](Pose& pose, float t, Vec2 most) {
            const float beat = t < 0.5f ? Wave(t, 2) * Wave(t, 2) * (1 - t) : 0;
            pose.scale = {pose.scale.x * (1 + most.x * beat), pose.scale.y * (1 + most.y * beat)};
            pose.glow += 0.22f * beat;
          },
          by};
}

}  // namespace

const engine::ClipTable& ChargeClips() {
  static const engine::ClipTable clips = {
      {.name = "Throb", .length = 1.3, .loop = true, .motion = {Throb({0.1f, 0.1f})}},
      {.name = "StrainLying", .length = 1.6, .loop = true, .motion = {Throb({0.08f, -0.06f})}},
      {.name = "StrainStanding", .length = 1.6, .loop = true, .motion = {Throb({-0.06f, 0.08f})}},
      {.name = "Hover", .length = 2.4, .loop = true, .motion = {Motion::Float(0.035f)}},
      {.name = "Turn", .length = 2, .loop = true, .motion = {Motion::Spin()}},
      {.name = "TurnSlowly", .length = 14, .loop = true, .motion = {Motion::Spin()}},
      {.name = "Rise",
       .length = 6,
       .motion = {Tremble(0.04f)},
       .tracks = {engine::Track::Scale("", {{0, 0.7f}, {0.25, 1.f}})}},
  };
  return clips;
}

void NudgeTowards(const Jewel& piece, const Jewel& place) {
  const int right = place.column - piece.column, up = place.row - piece.row;
  piece.JewelTipsAni->Play(right > 0   ? "NudgeRight"
                           : right < 0 ? "NudgeLeft"
                           : up > 0    ? "NudgeUp"
                                       : "NudgeDown");
}

void EndNudge(const Jewel& piece) {
  if (piece.JewelTipsAni && piece.JewelTipsAni->State().starts_with("Nudge")) piece.JewelTipsAni->Stop();
}

const engine::ClipTable& PieceClips() {
  constexpr float kAside = 0.12f, kAskew = 0.09f;
  static const engine::ClipTable clips = {
      {.name = "JewelNormal_A", .length = 0.1},
      {.name = "WindwillNormal_A", .length = 1.8, .loop = true, .motion = {Motion::Breathe(0.035f)}},
      {.name = "JewelLand_A", .length = 0.28, .motion = {Motion::Squash(0.13f)}},
      // A hint points at it.
      {.name = "JewelTipsNew_A", .length = 0.8, .motion = {Motion::Rock(9), Motion::Pop(1.12f)}},
      {.name = "JewelTipsBomb_A", .length = 0.8, .motion = {Motion::Rock(9), Motion::Pop(1.12f)}},
      {.name = "WindwillTips_A", .length = 0.8, .motion = {Motion::Rock(12), Motion::Pop(1.18f)}},
      {.name = "NudgeUp", .length = 2.4, .motion = {Beckon({0, 1})}},
      {.name = "NudgeDown", .length = 2.4, .motion = {Beckon({0, -1})}},
      {.name = "NudgeLeft", .length = 2.4, .motion = {Beckon({-1, 0})}},
      {.name = "NudgeRight", .length = 2.4, .motion = {Beckon({1, 0})}},
      {.name = "NudgeAlone", .length = 2.4, .motion = {Call(0.35f, 14)}},  // a tap will do
      // It becomes a special,
      {.name = "WindwillAppear", .length = 0.4, .motion = {Motion::ScaleIn(), Motion::Spin()}},
      {.name = "EffectAction_hszq_A", .length = 0.35, .motion = {Motion::Pop(1.3f), Motion::Glow(0.5f)}},
      // or gathers into one.
      {.name = "EffectAction_jewel_A", .length = 0.3, .motion = {Motion::Pop(1.12f), Motion::Glow(0.5f)}},
      {.name = "EffectAction_hszq2_A", .length = 0.3, .motion = {Motion::Pop(1.2f), Motion::Glow(0.5f)}},
      // It will go off soon.
      {.name = "JewelShake_A", .length = 2.6, .motion = {Tremble(0.035f)}},
      {.name = "JewelOrbShake_A", .length = 2.6, .motion = {Tremble(0.05f)}},
      {.name = "Jewel_xuli", .length = 0.3, .motion = {Stretch({-0.15f, 0.2f}), Motion::Glow()}},
      {.name = "Jewel_xuliH", .length = 0.3, .motion = {Stretch({0.2f, -0.15f}), Motion::Glow()}},
      {.name = "EffectAction_max_A", .length = 0.3, .motion = {Motion::Pop(1.25f)}},
      {.name = "EffectAction_min_A", .length = 0.3, .motion = {Motion::Pop(0.8f)}},
      // A wave of air passes.
      {.name = "JewelUp_A", .length = 0.25, .motion = {Nudge({0, kAside})}},
      {.name = "JewelUpRight_A", .length = 0.25, .motion = {Nudge({kAskew, kAskew})}},
      {.name = "JewelRight_A", .length = 0.25, .motion = {Nudge({kAside, 0})}},
      {.name = "JewelRightDown_A", .length = 0.25, .motion = {Nudge({kAskew, -kAskew})}},
      {.name = "JewelDown_A", .length = 0.25, .motion = {Nudge({0, -kAside})}},
      {.name = "JewelLeftDown_A", .length = 0.25, .motion = {Nudge({-kAskew, -kAskew})}},
      {.name = "JewelLeft_A", .length = 0.25, .motion = {Nudge({-kAside, 0})}},
      {.name = "JewelLeftUp_A", .length = 0.25, .motion = {Nudge({-kAskew, kAskew})}},
      // Shells.
      {.name = "Lilipad_hit", .length = 0.3, .motion = {Motion::Squash(0.18f), Motion::Glow(0.5f)}},
      {.name = "Lilipad_shine", .length = 0.7, .motion = {Motion::Rock(5), Motion::Glow(0.3f)}},
      {.name = "Unpacked", .length = 0.3, .motion = {Motion::ScaleIn(), Motion::Glow(0.5f)}},
  };
  return clips;
}
