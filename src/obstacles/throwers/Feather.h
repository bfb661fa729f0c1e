#pragma once

#include <string>
#include <string_view>

#include "engine/Engine.h"

namespace engine {
class Sprite;
}
class Jewel;

// Two feathers on a jewel, which can't be swapped or matched meanwhile. After each move they hop onto a jewel
// beside it. Each hit takes one away, and the second counts.
class Feather : public Component {
 public:
  std::string featherColor;  // of the jewel below
  double jumpTime = 0.35;
  Look<engine::Sprite> pooledJewel2;
  Look<SceneObject> MyfeatherObj;  // what hops
  Look<Animator> rootAnim;

  void OnHit(int hp);
  Steps OnMove();  // for the level's controller to start
  void UpdateColor(std::string_view color);

 protected:
  void Started() override;

 private:
  Ref<Jewel> ClaimNeighbor() const;
  void Settle(Jewel& target);
};
