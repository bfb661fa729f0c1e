#pragma once

#include "engine/draw/MeshEffect.h"

// An outline: copies of the letters all around them.
class ModifiedShadow : public engine::Shadow {
 public:
  void ModifyMesh(engine::Mesh& mesh) const final {
    if (!mesh.empty()) ModifyVertices(mesh);
  }
  virtual void ModifyVertices(engine::Mesh& verts) const {}
};
