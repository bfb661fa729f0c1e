#pragma once

#include <string_view>

#include "engine/Engine.h"

class LocalizationText;

// Covers the scene while the player logs in, and gives up after a while.
class LoadingBgControl : public Component {
 public:
  static constexpr std::string_view kTemplate = "UI/Login/LoadingBg";

  Look<LocalizationText> LoadingText;
  float delay = 20;

  void ShowError(std::string_view errorStr, float waittime, bool close);

 protected:
  void Activated() override;
};

void BuildLoadingBg(SceneObject& window);
