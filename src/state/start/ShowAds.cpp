#include "state/start/ShowAds.h"

#include "core/bus/EventSystem.h"
#include "core/text/LocalizationText.h"
#include "core/windows/Popup.h"
#include "services/adverts/MyAdRotator.h"
#include "state/save/GameData.h"

void ShowAds::SetText() { Start(CountDown()); }

Steps ShowAds::CountDown() {
  if (!TimeText) co_return;
  for (int seconds = 3; seconds > 0; --seconds) {
    TimeText->Say("IDS_COMMON_SHOW_ADS_1", seconds);
    co_await Seconds(1);
  }
  TimeText->Say("IDS_COMMON_SHOW_ADS_1", 0);
}

void ShowAds::ShowIVideo() {
  if (MyAdRotator::current) MyAdRotator::current->ShowInterstitialVideo();
  GameData::instance()->AdScore = 0;
  Get<Popup>()->Close();
}

void ShowAds::CloseWin() {
  EventSystem::PushDelayEvent(EventNameConfig::EVENT_CLOSE_SHOWADS2);
  EventSystem::PushDelayEvent(EventNameConfig::EVENT_ADS_SHOW_INTERSTITIALS);
  GameData::instance()->AdScore = 0;
}
