#pragma once

#include "shop/spin/WheelWindow.h"

class LocalizationText;

// The lucky wheel: one free spin a day, more for videos or coins, and a meter that fills until the jackpot
// is certain.
class FortuneWheelManagerNew : public WheelWindow {
 public:
  FortuneWheelManagerNew();

  float waitChooseEffectTime = 1;  // from its stop to the prize
  engine::Curve rotationCurve{
      {0, 0, 0, 0}, {0.14f, 0.17f, 2.3f, 2.3f}, {0.6f, 0.87f, 0.75f, 0.75f}, {1, 1, 0, 0}};

  Look<engine::Button> BuyButton;
  Look<engine::Text> _turnCostText;
  Look<engine::Image> start_Max;  // the meter
  Look<LocalizationText> MeterText;
  Look<Animator> _Ani;  // the jackpot at its end
  Look<SceneObject> EffectMax;

  void StopButtonClick() override;
  void StopButtonBuyClick();
  void EventProcess(std::string_view cmd, const Value& p) override;

 protected:
  void Started() override;
  void Update() override;

 private:
  bool TurnWheel(LuckySpins::Price price);
  Steps ShowSpin(LuckySpins::Spin spin);
  void GiveAward(LuckySpins::Spin spin);
  void SetStar_Silder();
  void ShowLuck(float share);
};

void BuildLuckySpinPopupNew(SceneObject& window);
