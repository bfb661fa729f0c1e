#pragma once

#include "core/tools/DeveloperTool.h"
#include "engine/base/Math.h"
#include "engine/ui/Image.h"

// Something that hunts a picture, to try out how flying things home in. The picture follows the mouse.
class AITrackAdvanced : public DeveloperTool {
 public:
  Ref<engine::Image> target;
  float target_moveSpeed = 5;
  float MIN_trackingRate = 0.5f;  // how sharply it turns when it is near
  float MIN_TrackingDis = 2;
  float MAX_trackingVel = 8;
  float moveVx = 0;
  float moveVy = 0;

 protected:
  void Update() override;

 private:
  void MoveTarget();
  void Steer();
};
