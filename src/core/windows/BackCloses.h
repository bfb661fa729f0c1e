#pragma once

#include "core/windows/Popup.h"
#include "engine/ui/TouchHandlers.h"

// Lets the back key close the window on the same object.
class BackCloses : public Component, public engine::BackHandler {
 public:
  bool OnBack() override {
    Get<Popup>()->Dismiss();
    return true;
  }
};
