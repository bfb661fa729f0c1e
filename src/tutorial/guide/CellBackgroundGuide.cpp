#include "tutorial/guide/CellBackgroundGuide.h"

#include "engine/motion/Tween.h"

using engine::Tween;
using engine::Vec2;

void CellBackgroundGuide::CellScale_Effect() {
  Tween::KillAll(this);
  Object().SetLocalScale(4);
  Tween::Scale(this, 1, 0.3);
}

void CellBackgroundGuide::AddHoles(std::vector<engine::Rect>& holes, const engine::Affine& sheet) const {
  constexpr float kOverlap = 1.04f;  // leaves no seam between neighbours
  const Vec2 middle = Object().Position().xy();
  const float unit = cell ? 1 : Object().Parent()->World().a;
  const Vec2 half = size * (unit * Object().LocalScale().x * kOverlap / 2);
  const auto reach = [&](Vec2 further) {
    const engine::Vec3 from = sheet.Undo(middle - half), to = sheet.Undo(middle + half + further);
    holes.push_back({from.x, from.y, to.x - from.x, to.y - from.y});
  };
  if (joinsUp) reach({0, 1});
  if (joinsRight) reach({1, 0});
  if (!joinsUp && !joinsRight) reach({});
}
