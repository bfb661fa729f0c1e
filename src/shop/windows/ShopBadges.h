#pragma once

#include "core/bus/Subscriber.h"
#include "engine/ui/Build.h"

// What tells on the map that the shop has something.

// Shows the buttons of the packs that are still to be had.
class FestivalGiftControl : public Subscriber<> {
 public:
  FestivalGiftControl();

  Look<SceneObject> ThanksGivingBtn, ThanksGivingBtn_TwoGift, WorldCupBtn;

  void BtnShowUpdate();
  void EventProcess(std::string_view, const Value&) override { BtnShowUpdate(); }

 protected:
  void Started() override;
};

// A dot on the shop's button while it has coins for a video.
class ShopVideoControl : public Component {
 public:
  Look<SceneObject> VideoRed;

 protected:
  void Started() override;
};

// How many of today's videos for free coins are left. With the last one it goes.
class DailyRewardsGoldControl : public Component {
 public:
  Look<SceneObject> redDot;
  Look<engine::Text> proText;

  void UpdateProText();
  void UpdateRedDot();

 protected:
  void Activated() override;
};

// Hides its object where there are no videos to be had.
class RussiaWithNoAds : public Component {
 protected:
  void Created() override;
};
