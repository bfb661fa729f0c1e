#pragma once

#include "core/widgets/ModifiedShadow.h"

// A round outline of up to eight copies in rings.
class CircleOutline : public ModifiedShadow {
 public:
  static constexpr int kMaxTotalSamples = 8;
  int circleCount = 3;
  int firstSample = 8;  // copies in the innermost ring
  int sampleIncrement = 1;
  float spreadMultiplier = 1.5f;
  float upBoost = 2.5f;  // how much thicker it is above the letters

  void ModifyVertices(engine::Mesh& verts) const override;
};
