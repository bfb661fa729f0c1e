#pragma once

#include "engine/Engine.h"

namespace GameEngine {

// What flies or hangs above the board throws a shadow on it, to the lower right: the higher, the farther.
class SceneObject2DShadow : public Component {
 public:
  bool IsFollowUp = false;  // the shadow turns and grows with the object
  float ObjectHeight = 0;   // with which it begins each time it is shown; 0: as it was
  float HeightZ = 1;

  Steps ShadowCloseToObject(double duration);  // it comes down
  Steps ShadowFarFromObject(double duration, float toscale);

 protected:
  void Activated() override;
  void LateUpdate() override;
  void Deactivated() override;

 private:
  Steps MoveTo(float to, double duration, double (*curve)(double));

  bool _isMoving = false;
};

}  // namespace GameEngine
