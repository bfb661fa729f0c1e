#pragma once

#include "engine/Engine.h"

// The player's figure on the map: a pin with the face and the frame that they have chosen.
class PersonControl : public Component {
 public:
  Look<SceneObject> HeaderImage, IconObj, SideObj;
  Ref<SceneObject> CurIcon, CurSide;

  void SetIconSide();

 protected:
  void Started() override { SetIconSide(); }
};
