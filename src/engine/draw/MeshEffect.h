#pragma once

#include <vector>

#include "engine/draw/Painter.h"
#include "engine/scene/Component.h"

namespace engine {

// What a text or image is made of: four corners for each letter or picture, from the lower left clockwise.
using Mesh = std::vector<Vertex>;

// Bends, colours or repeats the letters of the text beside it. Several work in the order of the components.
class MeshEffect : public Component {
 public:
  virtual void ModifyMesh(Mesh& mesh) const = 0;
};

// A copy behind the letters. Outlines are many of them.
class Shadow : public MeshEffect {
 public:
  Color effectColor{0, 0, 0, 0.5f};
  Vec2 effectDistance{1, -1};
  bool useGraphicAlpha = true;  // as faded as the letters themselves

  void ModifyMesh(Mesh& mesh) const override { AddShadow(mesh, 0, mesh.size(), effectDistance); }

 protected:
  // What lies in [from, to) becomes the shadow; the letters themselves are added again on top.
  void AddShadow(Mesh& mesh, std::size_t from, std::size_t to, Vec2 offset) const;
};

}  // namespace engine
