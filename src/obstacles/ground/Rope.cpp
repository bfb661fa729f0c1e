#include "obstacles/ground/Rope.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "board/LevelData.h"
#include "core/sound/SoundManager.h"
#include "engine/draw/Sprite.h"
#include "engine/motion/Animator.h"
#include "obstacles/BuildCrate.h"
#include "obstacles/Kinds.h"

void Rope::Init(bool isHorizontal, int column, int row, std::span<const DropLocation> allRopes) {
  IsHorizontal = isHorizontal;
  Column = column;
  Row = row;
  const auto tie = [&](int way, const Look<SceneObject>& knot, const Look<SceneObject>& end) {
    const bool joins = std::ranges::any_of(allRopes, [&](const DropLocation& other) {
      return other.column == column + (isHorizontal ? way : 0) && other.row == row - (isHorizontal ? 0 : way);
    });
    knot->SetActive(joins);
    end->SetActive(!joins);
  };
  tie(-1, LeftKnot, LeftEnd);
  tie(1, RightKnot, RightEnd);
}

void Rope::Swing(const char* clip) {
  _anim->Play(clip);
  SoundManager::current()->PlaySound("RopeSound");
}

namespace {

// It gives that way first, and comes to rest.
engine::Motion Twang(float by) {
  return {[](engine::Pose& pose, float t, engine::Vec2 most) {
            pose.offset.y += most.y * (1 - t) * std::sin(t * 5 * std::numbers::pi_v<float>);
          },
          {0, by}};
}

void BuildRope(SceneObject& object) {
  static const engine::ClipTable clips = {{.name = "Rope_L", .length = 0.5, .motion = {Twang(0.13f)}},
                                          {.name = "Rope_R", .length = 0.5, .motion = {Twang(-0.13f)}}};
  const auto add = [&object](const char* picture, float x, int order) -> SceneObject& {
    SceneObject& part = object.AddChild("Part");
    part.SetLocalPosition({x, 0.5f});
    AddPicture(part, picture, order);
    return part;
  };
  Rope& rope = object.Add<Rope>();
  rope._anim = add("obstacles/rope", 0, kCoverOrder + 1).Add<Animator>().Use(clips);
  rope.LeftEnd = add("obstacles/rope_peg", -0.5f, kCoverOrder + 2);
  rope.LeftKnot = add("obstacles/rope_knot", -0.5f, kCoverOrder + 2);
  rope.RightEnd = add("obstacles/rope_peg", 0.5f, kCoverOrder + 2);
  rope.RightKnot = add("obstacles/rope_knot", 0.5f, kCoverOrder + 2);
}

}  // namespace

void AddRopes(Kinds& kinds) { kinds.templates.Add("UI/Play/Blocks/Rope", BuildRope); }
