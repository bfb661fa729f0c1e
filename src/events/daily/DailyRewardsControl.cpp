#include "events/daily/DailyRewardsControl.h"

#include "services/adverts/Videos.h"
#include "shop/lives/Life.h"
#include "shop/videos/FreeGifts.h"

DailyRewardsControl::DailyRewardsControl() : Subscriber({EventNameConfig::EVENT_MAPSCENE_FREEGIFT_RED}) {}

void DailyRewardsControl::Activated() {
  UpdateFreeTurnTimer();
  Every(1, [this] { UpdateFreeTurnTimer(); });
}

void DailyRewardsControl::UpdateFreeTurnTimer() {
  const int wait = FreeGifts::SecondsLeft();
  NextFreeTurnTimerText->text = wait > 0 ? CountdownText(static_cast<float>(wait)) : "";
  FreeGiftText->SetActive(wait == 0);
  IsGetPic->SetActive(wait == 0 && Videos::IsReady());
}
