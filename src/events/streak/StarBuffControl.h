#pragma once

#include <string_view>

#include "engine/Engine.h"

// Explains star-up, and leads to the levels that still have stars to give.
class StarBuffControl : public Component {
 public:
  static constexpr std::string_view kTemplate = "UI/LevelMap/AwardStar/StarBuff";

  void StarMoreButtonClick();

 protected:
  void Started() override;
};

void BuildStarBuff(SceneObject& window);
