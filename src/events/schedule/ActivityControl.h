#pragma once

#include "engine/Engine.h"

// The map's button of an event from the table.
class ActivityControl : public Component {
 public:
  int ActivityId = 0;
  Look<SceneObject> RedDot;

  void ActivityButtonClick();
  void UpdateActInfo(int id);
  void UpdateRed();
  void PlayAction();  // takes what the last level dropped
};
