#pragma once

#include <optional>
#include <vector>

#include "engine/Engine.h"

// A place that stays bright in the dark of a lesson. Neighbours grow together into one shape.
class CellBackgroundGuide : public Component {
 public:
  std::optional<engine::Vec2> cell;  // where it lies on the board; none: on the bars, and moves with them
  engine::Vec2 size{1, 1};           // in cells, or in units of the bars
  bool joinsRight = false, joinsUp = false;

  void CellScale_Effect();  // closes in on its place
  void AddHoles(std::vector<engine::Rect>& holes, const engine::Affine& sheet) const;
};
