#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/Engine.h"

class LocalizationText;

// The window in which the player chooses a language. It marks the one that is spoken now.
class LanguageControl : public Component {
 public:
  Ref<LocalizationText> TitleText;
  std::array<std::string, 2> ChoosePicRes;  // a button's picture, and that of the chosen one
  Look<SceneObject> ChoosePic;              // stands on the chosen one
  std::vector<Ref<SceneObject>> ChooseBtn;  // in the order of Languages::All()

  void OnLocalize();

 protected:
  void Activated() override;
  void Started() override { OnLocalize(); }
  void Deactivated() override;
};
