#pragma once

#include <functional>
#include <optional>

#include "engine/base/Math.h"
#include "engine/scene/WorldValue.h"

namespace engine {

// What the game asks of its window, if it has one.
struct WindowWishes {
  int picturesPerSecond = -1;      // at most; the world steps as ever. Below 1: as many as there are steps
  std::optional<Vec2> fullScreen;  // in so many pixels; the window takes this wish away
  std::function<bool()> asksBeforeClosing;  // at a press on its cross. True: the game stays open for now
};

inline WorldValue<WindowWishes> windowWishes;

}  // namespace engine
