#pragma once

#include "engine/Engine.h"

class SnailControl;
namespace engine {
class Image;
}

// What a state of the snail's balloons does as it begins and ends.
struct SnailBalloonStateMachine {
  int countAfterAppear = 1;
  int speed = 0;        // the snail's, unless it is 0
  bool isDrop = false;  // the change goes on with its fall

  void OnStateEnter(SnailControl& snail) const;
  void OnStateExit() const;
};

// Likewise for the balloons on the map's button.
struct SnailBtnBalloonStateMachine {
  bool resetTo3 = false;

  void OnStateEnter(Animator& balloons) const;
};

// Three balloons that pop one by one while "BalloonChange" is set below 0, and all come back above 0.
void AddBalloons(SceneObject& body, SnailControl& snail);

// One state for each number of balloons: "balloon_mapicon_3idle".
Animator& AnimateBalloonIcon(engine::Image& icon);
