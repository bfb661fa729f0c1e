#pragma once

#include "engine/Engine.h"
#include "engine/device/Screen.h"
#include "engine/ui/Canvas.h"

// On a short screen the map fits in height, so that its bars and windows are seen whole.
class MapSceneAdaptation : public Component {
 public:
  Look<engine::Canvas> MapCanvas;

 protected:
  void Created() override { Update(); }
  void Update() override {
    MapCanvas->match = engine::screen().height <= 1.6f * engine::screen().width ? 1 : 0;
  }
};
