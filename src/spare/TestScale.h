#pragma once

#include "core/tools/DeveloperTool.h"

// Scales an object and its distance from the middle of the scene, to try out sizes.
class TestScale : public DeveloperTool {
 public:
  bool change = false;  // in the next frame
  float scale = 1;

 protected:
  void Update() override;
};
