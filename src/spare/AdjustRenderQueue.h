#pragma once

#include <vector>

#include "engine/Engine.h"
#include "engine/draw/Visual.h"

// Moves the pictures of an object and of all below it to the front, each by its own number.
class AdjustRenderQueue : public Component {
 public:
  std::vector<int> renderQueueOffsets;

 protected:
  void Started() override {
    auto offset = renderQueueOffsets.begin();
    for (const Ref<engine::Visual>& picture : Object().GetAllInChildren<engine::Visual>()) {
      if (offset == renderQueueOffsets.end()) return;
      picture->order += *offset++;
    }
  }
};
