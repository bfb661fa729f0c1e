#pragma once

#include "engine/Engine.h"
#include "engine/ui/TouchHandlers.h"

// Stands over the screen while a purchase runs. The back key takes it away; the purchase goes on.
class ShopWaitWinControl : public Component, public engine::BackHandler {
 public:
  bool OnBack() override {
    Object().Destroy();
    return true;
  }
};
