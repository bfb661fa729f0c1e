#pragma once

#include <functional>

#include "engine/Engine.h"
#include "engine/ui/TouchHandlers.h"

// Tells others when the player drags on its element, and when the finger lets it go.
class UIEventHandler : public Component, public engine::ClickHandler, public engine::DragHandler {
 public:
  std::function<void()> handlerOnDrag;
  std::function<void()> handlerOnPointerUp;

  void OnDrag(const engine::Touch&) override {
    if (handlerOnDrag) handlerOnDrag();
  }
  void OnRelease(const engine::Touch&) override {
    if (handlerOnPointerUp) handlerOnPointerUp();
  }
};
