#pragma once

#include "engine/Engine.h"
#include "engine/ui/UiRect.h"

// Gives the window of a scroll view the size of a small phone's screen.
class UIScrollViewport : public Component {
 protected:
  void Started() override { engine::UiRect::Ensure(Object()).place.size = {720, 1280}; }
};
