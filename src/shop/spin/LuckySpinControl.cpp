#include "shop/spin/LuckySpinControl.h"

#include "services/adverts/Videos.h"
#include "shop/spin/LuckySpins.h"
#include "state/config/Configure.h"

namespace {

int SpinsReady() {
  const Configure& settings = *Configure::instance();
  const bool video = Videos::IsReady() && LuckySpins::CoolDown() == 0;
  if (settings.s5_ab_luckyspin2 != 0) return LuckySpins::HasFreeSpin() || video ? 1 : 0;
  if (LuckySpins::IsDayUsedUp() || (settings.LuckySpinIsGet > 0 && !video)) return 0;
  return Configure::IsRussiaWithNoAds() ? 1 : settings.LuckySpinTimeMax - settings.LuckySpinIsGet;
}

}  // namespace

void LuckySpinControl::Activated() {
  Refresh();
  Every(1, [this] { Refresh(); });
}

void LuckySpinControl::Refresh() {
  const int spins = SpinsReady();
  IsGetPic->SetActive(spins > 0);
  FreeGiftText->text = std::to_string(spins);
}
