#pragma once

#include "engine/Engine.h"

// Tells on top of the window that offers another try that the level has failed: the dragon slumps over its
// edge.
void ShowDefeat(SceneObject& window);
