#pragma once

#include <string>
#include <vector>

#include "engine/draw/Sprite.h"
#include "obstacles/BuildCrate.h"
#include "obstacles/Staged.h"

// The clips that most of them play, under whatever name.
namespace clips {
engine::Clip Hit(std::string name, double length = 0.3);
engine::Clip Touch(std::string name = "Touch");
engine::Clip Break(std::string name = "Break", double length = 0.25);
engine::Clip Windup(std::string name, double length);  // it trembles and glows: something is about to come
engine::Clip Off(std::string name);                    // of a lid: it flies up, and is hidden
}  // namespace clips

struct StagedLooks {
  std::vector<std::string> pictures;  // by stage; it begins with the last one
  engine::ClipTable clips;
  std::string touch = "Touch", end = "Break";  // two of these
  Debris debris{};
  std::string hitSound = "BoxKnockSound", breakSound = "BoxBreakSound";
};

// Answers the body: the object below it that bears its picture, and on which its parts belong. Its clips
// move the body; what is added to the obstacle's own object lies still.
SceneObject& BuildStaged(Staged& kind, const StagedLooks& looks);

struct Part {
  std::string picture;
  engine::Vec2 at{};  // in cells, from the middle
  float scale = 1;
  int order = 1;  // above the obstacle's own picture
};
engine::Sprite& AddPart(SceneObject& parent, const Part& part);
Animator& AddLid(SceneObject& parent, const Part& part,
                 std::string clip = "Off");  // which `Play()` takes off

// A point of a picture of so many cells, as `tools/art` draws it: 128 units a cell, from the upper left.
constexpr engine::Vec2 Drawn(float x, float y, int cells = 1) {
  const float middle = 64.f * static_cast<float>(cells);
  return {(x - middle) / 128, (middle - y) / 128};
}
