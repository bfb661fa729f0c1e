#pragma once

#include <string>

#include "engine/Engine.h"

namespace engine {
class Sprite;
}

// Something that is carried to its counter itself, such as a snake or a gem.
class flyTarget_2Control : public Component {
 public:
  std::string FlyTarget;  // its kind
  Look<Animator> Ani, PlayAni;
  std::string PlayAniName;  // with which the clips of `PlayAni` begin
  Look<engine::Sprite> GemPic;
  Look<SceneObject> GemEffect, hitIndexTransform;

  void GemIdelAni();
  void PenguinAni();
  void GemAni(int hitIndex);
  void GemClickAni();
  double PlayEnd();  // at its counter; answers how long that takes
  static double GetClipLength(const Look<Animator>& animator, std::string_view clip);  // 0: there is none

 protected:
  void Activated() override;

 public:
  // --- Neither the game nor a tool calls these ---
  void GemHitAni();
};
