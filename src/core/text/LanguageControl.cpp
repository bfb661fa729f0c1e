#include "core/text/LanguageControl.h"

#include "core/text/Languages.h"
#include "core/text/Localization.h"
#include "core/text/LocalizationManager.h"
#include "engine/ui/Image.h"

void LanguageControl::OnLocalize() {
  const auto languages = Languages::All();
  for (std::size_t i = 0; i < ChooseBtn.size() && i < languages.size(); ++i) {
    SceneObject& button = *ChooseBtn[i];
    const bool chosen = languages[i].code == Localization::Language();
    button.Get<engine::Image>()->sprite = ChoosePicRes[chosen ? 1 : 0];
    if (chosen) ChoosePic->SetLocalPosition(button.LocalPosition());
  }
}

void LanguageControl::Activated() {
  LocalizationManager::OnLocalize->Add(this, &LanguageControl::OnLocalize);
}

void LanguageControl::Deactivated() { LocalizationManager::OnLocalize->Remove(this); }
