#pragma once

#include "engine/Engine.h"

// There is a newer version of the game.
class VersionUpdateTips : public Component {
 public:
  Look<SceneObject> GooglePlay, iOS;

  void GoToUpdate();

 protected:
  void Started() override;
};
