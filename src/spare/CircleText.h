#pragma once

#include "engine/draw/MeshEffect.h"

// Bends a line of text around a circle, its middle on top.
class CircleText : public engine::MeshEffect {
 public:
  int radius = 100;  // 0: the line stays straight
  float spaceCoff = 1;

  void ModifyMesh(engine::Mesh& mesh) const override;
};
