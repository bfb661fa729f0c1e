#pragma once

#include "core/text/Localization.h"
#include "engine/Engine.h"

// What the buttons of the language window do.
class UiLocalization : public Component {
 public:
  void ChangeEN() { Localization::SwitchLanguage("en"); }
  void ChangeRussia() { Localization::SwitchLanguage("Russia"); }
  void ChangeCN() { Localization::SwitchLanguage("zh-Hans"); }
  void ChangeTCN() { Localization::SwitchLanguage("Tzh-Hans"); }
  void ChangeGermany() { Localization::SwitchLanguage("Germany"); }
  void ChangeFrance() { Localization::SwitchLanguage("France"); }
  void ChangeItaly() { Localization::SwitchLanguage("Italy"); }
  void ChangeSpain() { Localization::SwitchLanguage("Spain"); }
  void ChangePortugal() { Localization::SwitchLanguage("Portugal"); }
  void ChangeVietnamese() { Localization::SwitchLanguage("Vietnamese"); }
  void ChangePolish() { Localization::SwitchLanguage("Polish"); }
  void ChangeJapanese() { Localization::SwitchLanguage("Japanese"); }
  void ChangeKorean() { Localization::SwitchLanguage("Korean"); }
  void ChangeIndonesian() { Localization::SwitchLanguage("Indonesian"); }
  void ChangeTurkish() { Localization::SwitchLanguage("Turkish"); }
  void ChangeThai() { Localization::SwitchLanguage("Thai"); }
  void ChangeUkrainian() { Localization::SwitchLanguage("Ukrainian"); }
  void ChangeHi() { Localization::SwitchLanguage("hi"); }
};
