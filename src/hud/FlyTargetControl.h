#pragma once

#include <string>
#include <string_view>

#include "engine/Engine.h"

namespace engine {
class Sprite;
}

// A token that flies from the board to a counter of the top bar.
class FlyTargetControl : public Component {
 public:
  std::string targetName;  // the objective
  float waitTime = 0;      // seconds until it sets off
  Look<engine::Sprite> targetPic;
  Look<Animator> FlyAni, animator;
  Look<SceneObject> ShowStarAni;

  void SetTargetPic(std::string_view Pic, std::string_view sprite = {});  // without a sprite: the objective's
};
