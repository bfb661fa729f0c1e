#pragma once

#include "engine/Engine.h"

// Controls the map while it is shown.
class MapScene : public Component {
 public:
  static inline Current<MapScene> instance;

  Look<SceneObject> HardLevelBtn;  // leads to the chapter of hard levels that is due
  Look<SceneObject> HardLevelWin;  // shows it
};
