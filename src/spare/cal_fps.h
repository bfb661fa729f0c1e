#pragma once

#include <chrono>

#include "engine/Engine.h"

// Measures how many frames the machine draws in a second, by its own clock: the game's always says sixty.
class cal_fps : public Component {
 public:
  float updateInterval = 0.5f;  // seconds from one measurement to the next
  float FPS() const { return _fps; }

 protected:
  void Started() override;
  void Update() override;

 private:
  using Clock = std::chrono::steady_clock;

  Clock::time_point lastInterval;
  int frames = 0;
  float _fps = 0;
};
