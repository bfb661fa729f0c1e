#pragma once

#include <string>

namespace engine {
class SceneObject;
class Templates;
}  // namespace engine
class Jewel;

// The jewels that the pools hand out. Other pieces stand with their kind, among the obstacles.
void AddPieceTemplates(engine::Templates& templates);

// What every piece has: a colour or the name of its kind, which stands on the object too, and an inner object
// that hops and shakes while the piece keeps its place.
Jewel& AddPiece(engine::SceneObject& object, const std::string& color);
void SetUpPiece(Jewel& jewel, const std::string& color);  // the same for one of a class of its own
