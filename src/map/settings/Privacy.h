#pragma once

#include <string>

#include "engine/Engine.h"
#include "engine/ui/TouchHandlers.h"

namespace engine {
class Button;
class Templates;
}  // namespace engine

// Tells that the player has made a choice about adverts, and lets them make it again.
class GDPRTipsDlgControl : public Component {
 public:
  Ref<engine::Button> OKButton, ResetGDPRButton, CloseButton;

  void OnOKButtonClick();
  void OnResetGDPRButtonClick();

 protected:
  void Created() override;

 private:
  Steps CloseUnlessGiven();
};

// Tells what the game keeps of its player, and leads to the pages that say it in full.
class PrivocyPolicyControl : public Component, public engine::BackHandler {
 public:
  PrivocyPolicyControl();

  std::string PrivocyPolicyURL, TeamOfUseURL;

  void OpenPrivocyPolicy();
  void OpenTeamOfUser();
  void ClosePrivocyPolicy();  // it has been seen
  bool OnBack() override;
};

void AddPrivacyTemplates(engine::Templates& templates);
