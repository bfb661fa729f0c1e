#pragma once

#include "core/text/Localization.h"
#include "engine/Engine.h"

// For two buttons that show a window's labels in letters and in signs.
class LabelTest : public Component {
 public:
  void ChangeEN() { Localization::SwitchLanguage("en"); }
  void ChangeCN() { Localization::SwitchLanguage("zh-Hans"); }
};
