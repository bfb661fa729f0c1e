#pragma once

#include "engine/Engine.h"

// A cloud that drifts sideways for ever: where it leaves on one side it comes back on the other.
class CloudMove : public Component {
 public:
  float speed = 1;  // units a second; below 0 to the left
  float range = 10;

 protected:
  void Update() override;
};
