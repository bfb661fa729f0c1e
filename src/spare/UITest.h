#pragma once

#include "core/text/LocalizationText.h"
#include "core/tools/DeveloperTool.h"

// Fills a value into a label, to see how the languages place it.
class UITest : public DeveloperTool {
 public:
  Ref<LocalizationText> _dynamicText;

 protected:
  void Begin() override {
    if (_dynamicText) _dynamicText->Say(std::string(_dynamicText->KeyString), "123456");
  }
};
