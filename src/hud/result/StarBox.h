#pragma once

#include "engine/Engine.h"

class LevelEndWindow;

// The star chest on the result window: the win's stars fill its bar, and a full one can be opened on the
// spot.
void AddStarBox(SceneObject& window, LevelEndWindow& result);
