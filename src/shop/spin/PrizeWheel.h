#pragma once

#include "engine/Engine.h"
#include "engine/base/Ease.h"
#include "engine/ui/Build.h"
#include "shop/spin/WheelSectors.h"

// The wheel as the player sees it: prizes on a disc, a ring of lamps, and a pointer that the pegs flick,
// each with a tick.
class PrizeWheel : public Component {
 public:
  struct Turn {
    int slot = 0;
    float scatter = 0;  // degrees beside the middle of the sector
    double seconds = 0;
    engine::Curve pace;
  };

  int fullTurnovers = 3;
  Ref<SceneObject> Circle;
  Look<SceneObject> ChooseEffect;
  Look<Animator> ArrowEffect, ani;  // the pointer, and the lamps

  void ShowPrizes(const WheelSectors& sectors);
  Steps TurnTo(Turn turn);
  int SlotUnderPointer() const;

 private:
  void SetAngle(float degrees);

  float _angle = 0;  // it turns clockwise, towards the negative ones
};

PrizeWheel& AddPrizeWheel(const engine::ui::Parent& parent, engine::Vec2 at);
