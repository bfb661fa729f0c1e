#pragma once

#include "engine/Math.h"

namespace engine {

// What the player looks at, in pixels: the window, or what a test pretends it to be.
class Screen {
 public:
  static constexpr Vec2 kReference{1080, 1920};  // the picture that windows are laid out for

  int Width() const { return _width; }
  int Height() const { return _height; }
  Vec2 Size() const { return {static_cast<float>(_width), static_cast<float>(_height)}; }
  Rect SafeArea() const { return _safeArea; }  // free of cut-outs and system bars

  void Resize(int width, int height) {
    _width = width < 1 ? 1 : width;
    _height = height < 1 ? 1 : height;
    _safeArea = {0, 0, static_cast<float>(_width), static_cast<float>(_height)};
  }
  void SetSafeArea(Rect area) { _safeArea = area; }

 private:
  int _width = 1080;
  int _height = 1920;
  Rect _safeArea{0, 0, 1080, 1920};
};

}  // namespace engine
