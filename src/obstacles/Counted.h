#pragma once

#include <string_view>

#include "engine/Engine.h"

// What goes to the counter.
struct Counted {
  Ref<SceneObject> item{};  // flies to the counter; none: a token does, from the obstacle
  int count = 1;
  bool FlySelf = false;  // the obstacle itself flies
};

// The one way on which things of the board are counted towards an objective. The level keeps a tally, too,
// so that a board can be tried without a top bar. What would fly goes at once if no counter waits for it.
// Nothing counts once the player has left.
void ReportCleared(SceneObject& obstacle, std::string_view objective, const Counted& what = {});
