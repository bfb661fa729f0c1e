#pragma once

#include <vector>

#include "engine/Engine.h"

// A beam that lights what it covers: pieces, obstacles and ghosts rise above the rest while the beam's
// collider lies over the middle of their cell.
class EffectAnimation : public Component {
 protected:
  void Update() override;

 private:
  std::vector<Ref<SceneObject>> _covered;  // of several beams each lets go only what it has lit itself
};
