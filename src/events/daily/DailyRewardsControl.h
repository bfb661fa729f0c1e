#pragma once

#include "core/bus/Subscriber.h"
#include "engine/ui/Text.h"

// The map's button of the free gift: how long it still takes, or that it is there.
class DailyRewardsControl : public Subscriber<> {
 public:
  DailyRewardsControl();

  Look<engine::Text> NextFreeTurnTimerText;
  Look<SceneObject> FreeGiftText, IsGetPic;

  void UpdateFreeTurnTimer();
  void EventProcess(std::string_view, const Value&) override { UpdateFreeTurnTimer(); }

 protected:
  void Activated() override;
};
