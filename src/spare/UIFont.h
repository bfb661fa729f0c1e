#pragma once

#include "core/text/LocalizationText.h"

// Keeps a choice of letters on an object, for whoever builds texts below it.
class UIFont : public Component {
 public:
  LocalizationText::Font UseFont;
};
