#pragma once

#include <memory>

#include "engine/Engine.h"

class HardLevel;

// The window of a chapter of hard levels.
class HardLevelControl : public Component {
 public:
  void Init(std::shared_ptr<HardLevel> hardLevel, bool isFirst);
};
