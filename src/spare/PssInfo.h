#pragma once

#include <string>

#include "engine/Engine.h"
#include "engine/ui/Text.h"

// Shows developers how much memory the game uses, at the press of a button. Two quick presses put it away.
class PssInfo : public Component {
 public:
  Ref<engine::Text> pss;
  Ref<SceneObject> btn;

  void ShowPss();
  std::string GetPss() const;

 protected:
  void Started() override;
  void Update() override;

 private:
  void Show(bool on);

  float RefreshTime = 0;  // below 0 just after a press
};
