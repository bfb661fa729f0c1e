#pragma once

#include "engine/Engine.h"
#include "engine/scene/WorldValue.h"

// The ladder of milestones of a collecting event.
class CollectPopupControl : public Component {
 public:
  static inline engine::WorldValue<int> index_true{0};  // the last tier that can be claimed
};
