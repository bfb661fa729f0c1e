#pragma once

namespace engine {
class SceneObject;
class Templates;
}  // namespace engine

// The player's state, the settings and the start.
void AddStateTemplates(engine::Templates& templates);

void BuildConfigure(engine::SceneObject& object);
