#pragma once

#include <algorithm>

#include "engine/World.h"
#include "engine/device/Screen.h"

// As if the player had drawn the window to that size: the picture stays 9 by 16, in the middle.
inline void ResizeWindow(int width, int height) {
  const int w = std::min(width, height * 9 / 16), h = std::min(height, width * 16 / 9);
  const int left = (width - w) / 2, top = (height - h) / 2;
  engine::screen().Resize(static_cast<float>(w), static_cast<float>(h));
  engine::screen().margins = {
      .left = left, .bottom = height - h - top, .right = width - w - left, .top = top};
}
