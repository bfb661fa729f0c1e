#pragma once

#include <algorithm>

#include "engine/Engine.h"
#include "engine/World.h"
#include "engine/device/Input.h"
#include "engine/scene/Clock.h"

// On a message that lies over the board and ends with its clip: whoever touches the screen has read it, and
// wants to see the jewels.
class GoesAtTouch : public Component {
 public:
  double stays = 0;  // seconds in which nobody has read it yet

 protected:
  void Activated() override {
    Get<Animator>()->SetSpeed(1);
    _since = engine::clock().Now();
  }
  void Update() override {
    constexpr float kHurry = 12;
    if (engine::clock().Now() - _since < stays) return;
    const auto begins = [](const engine::Touch& touch) { return touch.phase == engine::TouchPhase::Began; };
    if (std::ranges::any_of(engine::input().Touches(), begins)) Get<Animator>()->SetSpeed(kHurry);
  }

 private:
  double _since = 0;
};
