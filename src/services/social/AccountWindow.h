#pragma once

#include "engine/Engine.h"

namespace engine {
class Templates;
class Text;
}  // namespace engine

// Opened from the settings: offers the log-in, or tells who is logged in and offers the way out.
class AccountWindow : public Component {
 public:
  Look<SceneObject> SocialNoLoginBtn, SocialLoginBtn;  // with all that is shown while logged out, and in
  Look<engine::Text> SocialLoginNameText;

 protected:
  void Activated() override { Update(); }
  void Update() override;
};

void AddAccountWindows(engine::Templates& templates);
