#pragma once

#include "engine/Engine.h"

// The banner of a level that is won.
class LevelClearedMessage : public Component {
 protected:
  void Started() override;
};
