#pragma once

#include <array>

#include "shop/rewards/Rewards.h"
#include "shop/spin/WheelWindow.h"

class LocalizationText;
class RewardRow;

// The plain wheel: one free spin a day and four for videos. Who takes all five fills a bar and gets a gift.
class FortuneWheelManager : public WheelWindow {
 public:
  FortuneWheelManager();

  int awardLevelId = 0;  // the light on the map that has opened it
  Ref<SceneObject> awardLevelEffect;

  Look<LocalizationText> StartInfoText;
  Look<engine::Text> NextDayTimerText;
  Look<SceneObject> GiftGet;  // today's spins are used up
  Look<SceneObject> GiftObj, GiftPreview, GiftBarEffect;
  std::array<Look<SceneObject>, LuckySpins::kSpinsForGift> GiftBar;
  Look<SceneObject> GetAwardObj, GetAwardObjBg, GetButton;
  Look<Animator> AwardAni;
  Ref<RewardRow> ItemList;
  Ref<SceneObject> CoinIcon, PackageObj;

  void StopButtonClick() override;
  void GetButtonClick() { _collected = true; }
  void GiftPreviewFun(bool shown) { GiftPreview->SetActive(shown); }
  bool OnBack() override;
  void EventProcess(std::string_view cmd, const Value& p) override;

 protected:
  void Activated() override;
  void Started() override;
  void Update() override;
  void Deactivated() override;

 private:
  const char* Status() const;
  void TurnWheel();
  Steps ShowSpin(std::optional<LuckySpins::Spin> spin, int gift);
  Steps GiveAward(WheelSector sector, int owed);
  Steps ShowGiftFunAD(int owed);
  Steps OfferToCollect(Goods goods, std::string clip);
  Steps ShowGoToPackage(Incoming coins);
  void GiftBarNum(bool afterSpin);

  bool _collected = false;
};

void BuildLuckySpinPopup(SceneObject& window);
