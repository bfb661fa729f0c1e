#pragma once

#include <vector>

#include "engine/Engine.h"

// What lies behind the board during a race: the lake of lava, with the islands that are still ahead.
class VolcanoBack : public Component {
 public:
  Look<SceneObject> islands;
  std::vector<Look<SceneObject>> volcanoList;  // one for each stage

 protected:
  void Created() override;
  void Update() override;
};

void BuildVolcanoBack(SceneObject& object);
