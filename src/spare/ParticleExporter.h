#pragma once

#include <string>

#include "core/tools/DeveloperTool.h"
#include "engine/base/Math.h"

// Records the effect on its object as numbered pictures on a clear ground: "PNG_Animations/Sparks/0001.png".
class ParticleExporter : public DeveloperTool {
 public:
  std::string folder = "PNG_Animations";
  int frameRate = 25;
  int frameCount = 30;
  engine::Vec3 cameraPosition;  // {0, 0, 0}: where it is
  float cameraRotation = 0;

 protected:
  void Begin() override;
  void LateUpdate() override;

 private:
  std::string realFolder;
  double currentTime = 0;
  int currentIndex = 0;
};
