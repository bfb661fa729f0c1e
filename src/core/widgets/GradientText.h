#pragma once

#include "engine/draw/MeshEffect.h"

// Letters that change their colour from top to bottom, such as golden headlines.
class GradientText : public engine::MeshEffect {
 public:
  engine::Color topColor;
  engine::Color bottomColor{0, 0, 0};

  void ModifyMesh(engine::Mesh& mesh) const override;
};
