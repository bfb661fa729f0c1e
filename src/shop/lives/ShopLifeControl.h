#pragma once

#include "core/bus/Subscriber.h"
#include "engine/ui/Build.h"

class LocalizationText;

// Four ways back for a player without lives: coins, money for five, money for two hours, or a video.
class ShopLifeControl : public Subscriber<> {
 public:
  ShopLifeControl();

  Ref<engine::Button> GoldBuyBtn, MoneyBuyBtn, MoneyBuyInfiniteBtn, SeeVideoBtn;
  Look<SceneObject> VideoBuyLifeObj, endless;
  Look<engine::Text> lifeText, timerText, priceText;
  Look<LocalizationText> stateText;
  Look<engine::UiRect> panel;
  int cost = 0;  // of a refill; 0: none is missing
  bool VideoCanPlay = false;

  void UpdateCost();
  void GoldBuyLifeClick();
  void MoneyBuy5LifeClick();
  void MoneyBuyHoursLifeClick();
  void LookAdvertisementBuyLifeClick();
  void AdServiceVideoBack();  // the video was watched
  void EventProcess(std::string_view, const Value&) override { UpdateCost(); }

 protected:
  void Created() override;
  void Started() override;

 private:
  void ShowLives();
  Steps PlayVideoAd();
};

// A small window with the lives that are left, and a refill at the price of those that are missing.
class LifePopup : public Component {
 public:
  Look<engine::Text> lifeRemain, recoveryCost;
  Look<SceneObject> recoveryButton;
  int cost = 0;

  void RecoveryButtonClick();

 protected:
  void Started() override;
};

void BuildShopLife(SceneObject& window);
void BuildLifePopup(SceneObject& window);
