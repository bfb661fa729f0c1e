#pragma once

#include "engine/Engine.h"

// A star that was earned: it springs up where the points were made, flies to its place above the score bar
// and lights up there.
class StarFlyControl : public Component {
 public:
  float FlyTimes = 1;  // seconds
  int starNum = 1;
  Look<Animator> Ani;
  Look<SceneObject> StarObj;  // the light, hidden until it arrives

  void Init(int number, const Look<SceneObject>& star);
  void FlyToHeader();
  void OnCompleteEnd();
  void HideStarFly() { Object().SetActive(false); }
};

void BuildStarFly(SceneObject& object);
