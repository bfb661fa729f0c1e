#include "pieces/PieceClips.h"

#include <cmath>
#include <numbers>

#include "engine/motion/Animator.h"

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

}  // namespace

const engine::ClipTable& PieceClips() {
  constexpr float kAside = 0.12f, kAskew = 0.09f;
  static const engine::ClipTable clips = {
      {.name = "JewelNormal_A", .length = 0.1},
      {.name = "WindwillNormal_A", .length = 1.8, .loop = true, .motion = {Motion::Breathe(0.035f)}},
      {.name = "Appear", .length = 0.2, .motion = {Motion::FadeIn()}},  // above the board
      {.name = "JewelLand_A", .length = 0.28, .motion = {Motion::Squash(0.13f)}},
      // A hint points at it.
      {.name = "JewelTipsNew_A", .length = 0.8, .motion = {Motion::Rock(9), Motion::Pop(1.12f)}},
      {.name = "JewelTipsBomb_A", .length = 0.8, .motion = {Motion::Rock(9), Motion::Pop(1.12f)}},
      {.name = "WindwillTips_A", .length = 0.8, .motion = {Motion::Spin(), Motion::Pop(1.12f)}},
      // It becomes a special,
      {.name = "WindwillAppear", .length = 0.4, .motion = {Motion::ScaleIn(), Motion::Spin()}},
      {.name = "EffectAction_hszq_A", .length = 0.35, .motion = {Motion::Pop(1.3f), Motion::Glow(0.5f)}},
      // or gathers into one.
      {.name = "EffectAction_jewel_A", .length = 0.3, .motion = {Motion::Pop(1.12f), Motion::Glow(0.8f)}},
      {.name = "EffectAction_hszq2_A", .length = 0.3, .motion = {Motion::Pop(1.2f), Motion::Glow()}},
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
      {.name = "GiftboxBreak", .length = 0.3, .motion = {Motion::Shake(), Motion::Pop(1.1f)}},
  };
  return clips;
}
