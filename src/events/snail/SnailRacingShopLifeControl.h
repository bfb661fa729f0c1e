#pragma once

#include "engine/Engine.h"
#include "engine/ui/Build.h"

class LocalizationText;

// Sells the snail race's own lives, one at a time, for coins or a video.
class SnailRacingShopLifeControl : public Component {
 public:
  static constexpr int lifePrice = 100;

  Look<engine::Text> lifeText, timerText;
  Look<LocalizationText> stateText;
  Look<SceneObject> timer;  // while a life is missing
  Look<engine::CanvasGroup> adBtn, goldBtn;

  void BuyLife();
  void GetLife();

 protected:
  void Started() override;

 private:
  void AddLife();
  void LifeUpdate();
};

void BuildSnailLifeShop(SceneObject& window);
