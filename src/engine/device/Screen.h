#pragma once

#include "engine/base/Math.h"

namespace engine {

// The picture the player looks at, in pixels. It is the same with and without a window.
struct Screen {
  static constexpr Vec2 kReference{1080, 1920};  // the size that windows are laid out for

  float width = 540;
  float height = 960;
  Rect safeArea{0, 0, 540, 960};  // free of notches and round corners

  Vec2 Size() const { return {width, height}; }
  void Resize(float w, float h) {
    width = w;
    height = h;
    safeArea = {0, 0, w, h};
  }
};

Screen& screen();  // of the running world

}  // namespace engine
