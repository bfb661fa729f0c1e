#pragma once

#include "engine/Engine.h"
#include "engine/draw/Visual.h"

// Puts a picture of the scene in front of a window, or behind it.
class AdjustRenderLayer : public Component {
 public:
  int sortingOrder = 1;
  engine::SortingLayer sortingLayerName = engine::SortingLayer::Default;

  void UpdateCanvase(int order, engine::SortingLayer layer) {
    for (const Ref<engine::Visual>& picture : Object().GetAll<engine::Visual>()) {
      picture->order = order;
      picture->layer = layer;
    }
  }

 protected:
  void Started() override { UpdateCanvase(sortingOrder, sortingLayerName); }
};
