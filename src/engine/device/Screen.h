#pragma once

#include "engine/base/Math.h"

namespace engine {

// The picture the player looks at, in pixels. It is the same with and without a window.
struct Screen {
  static constexpr Vec2 kReference{1080, 1920};  // the size that windows are laid out for

  float width = 540;
  float height = 960;
  Rect safeArea{0, 0, 540, 960};  // free of notches and round corners

  // How much a window of another shape shows around the picture, in whole pixels.
  struct Margins {
    int left = 0, bottom = 0, right = 0, top = 0;

    explicit operator bool() const { return left + bottom + right + top > 0; }
    bool operator==(const Margins&) const = default;
  } margins{};

  Vec2 Size() const { return {width, height}; }
  Vec2 WindowSize() const {
    return {width + static_cast<float>(margins.left + margins.right),
            height + static_cast<float>(margins.bottom + margins.top)};
  }
  // How wide the window is for one of the picture's height. Above 9/16 there is room beside the picture.
  float Shape() const { return WindowSize().x / height; }
  Vec2 Corner() const { return {static_cast<float>(margins.left), static_cast<float>(margins.bottom)}; }
  Rect Picture() const { return {Corner().x, Corner().y, width, height}; }  // with the margins around it
  void Resize(float w, float h) {
    width = w;
    height = h;
    safeArea = {0, 0, w, h};
  }
};

Screen& screen();  // of the running world

}  // namespace engine
