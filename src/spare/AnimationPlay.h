#pragma once

#include "engine/Engine.h"

// Starts the first clip of its object.
class AnimationPlay : public Component {
 protected:
  void Started() override;
};
