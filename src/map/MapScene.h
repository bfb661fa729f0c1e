#pragma once

#include "engine/Engine.h"

// Controls the map while it is shown.
class MapScene : public Component {
 public:
  static inline Current<MapScene> instance;
};
