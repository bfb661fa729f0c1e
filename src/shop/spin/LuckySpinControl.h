#pragma once

#include "engine/Engine.h"
#include "engine/ui/Text.h"

// The dot on the map's button of the wheel: how many spins can be had now.
class LuckySpinControl : public Component {
 public:
  Look<SceneObject> IsGetPic;
  Look<engine::Text> FreeGiftText;

 protected:
  void Activated() override;

 private:
  void Refresh();
};
