#pragma once

#include "engine/Engine.h"
#include "engine/device/Screen.h"
#include "engine/ui/Canvas.h"

// Fits windows into the height of a screen that is nearly square, and into the width of all others.
class CanvasMatch : public Component {
 protected:
  void Started() override {
    _canvas = Get<engine::Canvas>();
    Update();
  }
  void Update() override {
    const engine::Screen& screen = engine::screen();
    _canvas->match = screen.height < 1.5f * screen.width ? 0.8f : 0;
  }

 private:
  Look<engine::Canvas> _canvas;
};
