#pragma once

#include <string>

#include "engine/Engine.h"

class AnimatedButton;
class LocalizationText;

// A window with a picture, a sentence and one thing to do. Its texts are keys.
struct Notice {
  std::string title, picture, text, button = "IDS_COMMON_CONFIRM";
  bool canClose = true;  // by its cross and the back key
};
AnimatedButton& BuildNotice(SceneObject& window, const Notice& notice);
void BuildPlainNotice(SceneObject& window, const Notice& notice);  // its button closes it

// A notice that only explains. Its title may have a place for a sample number, its text one for the minutes
// in which a life comes back; its labels follow the language.
class InformationPopup : public Component {
 public:
  Look<LocalizationText> TitleText, TextualText;

  void OnLocalize();

 protected:
  void Started() override { OnLocalize(); }
};

class Fuli_2Control : public InformationPopup {};    // how lives come back
class Fuli_3Control : public InformationPopup {};    // how gifts are earned
class StarMoreControl : public InformationPopup {};  // where more stars are to be had

void BuildFuli2(SceneObject& window);
void BuildFuli3(SceneObject& window);
