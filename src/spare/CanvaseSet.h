#pragma once

#include "engine/Engine.h"
#include "engine/ui/Canvas.h"

// Brings the canvas it sits on to a layer.
class CanvaseSet : public Component {
 public:
  engine::SortingLayer CanvaseName = engine::SortingLayer::Default;

 protected:
  void Started() override {
    if (const Ref<engine::Canvas> canvas = Get<engine::Canvas>()) canvas->layer = CanvaseName;
  }
};
