#pragma once

#include <algorithm>

#include "engine/Engine.h"
#include "engine/World.h"
#include "engine/device/Input.h"

// On a message that lies over the board and ends with its clip: whoever touches the screen has read it, and
// wants to see the jewels.
class GoesAtTouch : public Component {
 protected:
  void Activated() override { Get<Animator>()->SetSpeed(1); }
  void Update() override {
    constexpr float kHurry = 12;
    const auto begins = [](const engine::Touch& touch) { return touch.phase == engine::TouchPhase::Began; };
    if (std::ranges::any_of(engine::input().Touches(), begins)) Get<Animator>()->SetSpeed(kHurry);
  }
};
