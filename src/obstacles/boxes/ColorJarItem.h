#pragma once

#include "engine/Engine.h"

// A slot of a colour jar or a windmill.
class ColorJarItem : public Component {
 public:
  Look<SceneObject> item;  // its icon
};
