#pragma once

#include <string>

#include "engine/Engine.h"

// A flyer that shall hit something on the board.
struct Strike {
  Ref<SceneObject> flyer{};
  Ref<SceneObject> target{};
  bool IsLeavesSpread = false;
  bool IsBanana = false;  // frees a fruit or a parrot
  bool IsDarts = false;
  std::string BirdColor{};  // "BirdYellow": a bird with a wide hit
};
