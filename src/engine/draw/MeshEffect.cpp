#include "engine/draw/MeshEffect.h"

namespace engine {

void Shadow::AddShadow(Mesh& mesh, std::size_t from, std::size_t to, Vec2 offset) const {
  mesh.reserve(mesh.size() + to - from);
  for (std::size_t i = from; i < to; ++i) {
    mesh.push_back(mesh[i]);
    Vertex& shadow = mesh[i];
    shadow.place = shadow.place + offset;
    shadow.tint = effectColor.WithAlpha(effectColor.a * (useGraphicAlpha ? shadow.tint.a : 1));
  }
}

}  // namespace engine
