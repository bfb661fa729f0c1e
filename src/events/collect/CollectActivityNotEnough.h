#pragma once

#include <string_view>

#include "engine/Engine.h"

class LocalizationText;

// A line that rises over a window, tells why a tap did nothing, and goes by itself.
class CollectActivityNotEnough : public Component {
 public:
  Look<LocalizationText> TipsText;

  void SetText(std::string_view key);
};

void BuildNotEnough(SceneObject& notice);
