#pragma once

#include <vector>

#include "engine/draw/Visual.h"

namespace engine {

// Darkens the whole picture but for a few lit places: a guide shows the player where to look.
class DarkSheet : public Visual {
 public:
  DarkSheet() {
    color = {0.03f, 0.01f, 0.1f, 0.75f};
    layer = SortingLayer::Effect;
  }

  std::vector<Rect> holes;  // in its object's units
  float round = 0.2f;       // their corners

  void Draw(Brush& brush) const override;

 private:
  mutable Bitmap _sheet;  // as white as it is dark; drawn anew when a hole moves
  mutable std::vector<Rect> _drawn;
};

}  // namespace engine
