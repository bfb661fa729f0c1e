/*
 * Counts updates until more than updateInterval has passed, then divides by the time that really
 * went by: 31 frames in 0.52 seconds give about 60.
 */
#include "spare/cal_fps.h"

void cal_fps::Started() {
  frames = 0;
  lastInterval = Clock::now();
}

void cal_fps::Update() {
  ++frames;
  const float elapsed = std::chrono::duration<float>(Clock::now() - lastInterval).count();
  if (elapsed <= updateInterval) return;
  _fps = static_cast<float>(frames) / elapsed;
  frames = 0;
  lastInterval = Clock::now();
}
