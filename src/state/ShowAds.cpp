/*
 * Runs the window that counts down to an ad. SetText starts the countdown as a coroutine;
 * ShowIVideo and CloseWin are two ways to end, and both set AdScore back to 0.
 */
#include "state/ShowAds.h"

#include "core/EventSystem.h"
#include "core/Localization.h"
#include "core/Popup.h"
#include "engine/Text.h"
#include "engine/ui/Text.h"
#include "services/MyAdRotator.h"
#include "state/GameData.h"

void ShowAds::SetText() { Start(CountDown()); }

Steps ShowAds::CountDown() {
  if (!TimeText) co_return;
  const auto show = [this](int seconds) {
    TimeText->text = engine::Format(Localization::Get("IDS_COMMON_SHOW_ADS_1"), seconds);
  };
  // Shows 3, 2 and 1 for a second each; the 0 after the loop stays.
  for (int seconds = 3; seconds > 0; --seconds) {
    show(seconds);
    co_await Seconds(1);
  }
  show(0);
}

void ShowAds::ShowIVideo() {
  // Without a rotator no video runs, but the score is still reset and the window closed.
  if (MyAdRotator::current) MyAdRotator::current->ShowInterstitialVideo();
  GameData::instance()->AdScore = 0;
  Get<Popup>()->Close();
}

void ShowAds::CloseWin() {
  EventSystem::PushDelayEvent(EventNameConfig::EVENT_CLOSE_SHOWADS2);
  EventSystem::PushDelayEvent(EventNameConfig::EVENT_ADS_SHOW_INTERSTITIALS);
  GameData::instance()->AdScore = 0;
}
