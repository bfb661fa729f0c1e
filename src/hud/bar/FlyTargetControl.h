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
  // One from the pools, for that objective and at that place; none when there is none.
  static Ref<SceneObject> Take(std::string_view objective, engine::Vec3 place, std::string_view sprite = {});

  std::string targetName;     // the objective
  float waitTime = 0;         // seconds until it sets off
  bool keepsPicture = false;  // that of its template
  Look<engine::Sprite> targetPic;
  Look<Animator> FlyAni, animator;
  Look<SceneObject> ShowStarAni;

  void SetTargetPic(std::string_view Pic, std::string_view sprite = {});  // without a sprite: the objective's
};

// The template of a token with a picture of its own, which stirs by that clip for so long before it sets off.
void BuildOwnToken(SceneObject& object, std::string picture, std::string clip, double wait);
