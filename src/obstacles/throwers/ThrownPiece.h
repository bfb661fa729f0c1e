#pragma once

#include <string>

#include "engine/Engine.h"
#include "obstacles/effects/Debris.h"

namespace engine {
class Sprite;
class Templates;
}  // namespace engine
class Jewel;

// Dolls, colas and feathers fall like jewels and match with nothing. A match beside one or a blast takes a
// layer off, and with the last it counts for `objective`. `crumbs` is the effect of each hit.
Jewel& BuildThrownPiece(SceneObject& object, const std::string& objective, const std::string& crumbs);
engine::Sprite& AddLayer(Jewel& piece, const std::string& picture);  // above those that it has
void AddCrumbs(engine::Templates& templates, std::string path, const Debris& debris);
