#pragma once

#include <array>

#include "core/bus/Subscriber.h"
#include "engine/ui/TouchHandlers.h"
#include "events/daily/DailyRewardControl.h"
#include "events/daily/SevenDays.h"

class VideoOfferButton;

// The window of the seven days. When the map opens it by itself it has no cross: taking the gift closes it.
class DailyRewardsPopupControl : public Subscriber<>, public engine::BackHandler {
 public:
  DailyRewardsPopupControl();

  std::array<Ref<DailyRewardControl>, SevenDays::kDays> DailyReawrdList;
  Look<SceneObject> GetLeftBtn, GetOkObj, ClostBtn;
  Ref<VideoOfferButton> ADBtn;
  Look<engine::Text> NextTimeText;
  bool UseNewGift = true;
  bool CanGet = false;

  void getUpdate();
  void GetAwardBtn(bool isFromDailyDouble);
  void RequestDailyRewardDoubleByVideo();
  bool OnBack() override;
  void EventProcess(std::string_view cmd, const Value& p) override;

 protected:
  void Started() override;
  void Update() override;
  void Destroyed() override;

 private:
  Steps CloseWin();

  std::string _videoDay = SevenDays::Stamp();  // on which the last video began
  bool _isClaimed = false;                     // it closes
};

void BuildDailyRewardsPopup(SceneObject& window);
