#pragma once

#include <memory>

#include "engine/Engine.h"

class HardLevel;

// The button on the map with the ghosts and the chest of a chapter of hard levels.
class HardLevelBtnGhostControl : public Component {
 public:
  void Init(std::shared_ptr<HardLevel> hardLevel);  // keeps another one that it shows already
  void BoxShow();                                   // the chapter has just opened
};
