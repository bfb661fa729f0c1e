#pragma once

#include <vector>

#include "engine/Engine.h"

namespace engine {
class UiRect;
}

// Stretches elements from the edges of the screen to the board, whatever the sizes of both.
class AroundBoard : public Component {
 public:
  std::vector<Ref<engine::UiRect>> above, below;
  Look<SceneObject> info;  // comes and goes with them

 protected:
  void Activated() override;
  void Deactivated() override { info->SetActive(false); }
};
