#pragma once

#include "engine/Engine.h"

class MapScene;
namespace engine {
class Templates;
}

void AddMapTemplates(engine::Templates& templates);  // with the scenes "LevelMap 1" to "LevelMap 3"

// Its windows.
void AddObjectivesWindows(engine::Templates& templates);  // before a level, and over a lost one
void AddRewardEffectTemplates(engine::Templates& templates);
void AddSettingsTemplates(engine::Templates& templates);
void AddHardLevelLists(engine::Templates& templates);
void AddDeveloperTemplates(engine::Templates& templates);
void BuildMoreStarsWindow(SceneObject& window);

// Parts of a scene.
void AddLand(MapScene& map, SceneObject& canvas, int land);
void AddGround(SceneObject& content, int land);  // its pictures, from the middle of its lower edge
void AddRewardEffects(MapScene& map);
void AddHardLevelButton(MapScene& map,
                        engine::Vec2 at);  // on `scrollContent`, from the middle of its lower edge
void AddHardLevelWindow(MapScene& map);
