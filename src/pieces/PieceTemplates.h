#pragma once

#include <string>

namespace engine {
class SceneObject;
class Templates;
}  // namespace engine
class Jewel;

// Every piece that the pools hand out.
void AddPieceTemplates(engine::Templates& templates);

// What every piece has: a colour or the name of its kind, which stands on the object too, and an inner object
// that hops and shakes while the piece keeps its place.
Jewel& AddPiece(engine::SceneObject& object, const std::string& color);
