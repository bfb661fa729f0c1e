#pragma once

#include "engine/Engine.h"

// A component that works in developers' builds only.
class DeveloperTool : public Component {
 protected:
  void Started() override;
};
