#pragma once

namespace engine {
class SceneObject;
class Templates;
}  // namespace engine

// The player's state, the settings and the start.
void AddStateTemplates(engine::Templates& templates);

void AddStartScene(engine::Templates& templates);
void AddStartWindows(engine::Templates& templates);  // that can open on any scene
void BuildConfigure(engine::SceneObject& object);
