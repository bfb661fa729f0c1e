#pragma once

#include "core/widgets/ModifiedShadow.h"

// A square outline of any thickness, from a grid of copies.
class BoxOutline : public ModifiedShadow {
 public:
  static constexpr int maxHalfSampleCount = 20;
  int halfSampleCountX = 1;  // copies on each side
  int halfSampleCountY = 1;

  void ModifyVertices(engine::Mesh& verts) const override;
};
