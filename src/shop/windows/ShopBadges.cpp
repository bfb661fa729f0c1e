#include "shop/windows/ShopBadges.h"

#include <fmt/format.h>

#include "services/adverts/Videos.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

FestivalGiftControl::FestivalGiftControl()
    : Subscriber({EventNameConfig::EVENT_THANGKSGIVING_GIFT_BUY, EventNameConfig::EVENT_WORLDCUP_GIFT_BUY,
                  EventNameConfig::EVENT_ISALL_BUY}) {}

void FestivalGiftControl::Started() {
  BtnShowUpdate();
  Every(1, [this] { BtnShowUpdate(); });
}

void FestivalGiftControl::BtnShowUpdate() {
  const GameData& player = *GameData::instance();
  const Configure& settings = *Configure::instance();
  ThanksGivingBtn->SetActive(player.IsBuyVersionGift != Configure::cur_version_code &&
                             player.IsInOpenLevel(settings.VersionGiftLevel));
  ThanksGivingBtn_TwoGift->SetActive(player.IsBuyVersionGift2 != Configure::cur_version_code &&
                                     player.IsInOpenLevel(settings.twoGiftAllLevel));
  WorldCupBtn->SetActive(player.GetCollectActivityTime() > 0);
}

void ShopVideoControl::Started() {
  const auto show = [this] { VideoRed->SetActive(Configure::instance()->ShowShopVideo()); };
  show();
  Every(1, show);
}

void DailyRewardsGoldControl::Activated() {
  UpdateProText();
  After(0, [this] { UpdateRedDot(); });
  Every(1, [this] {
    UpdateProText();
    UpdateRedDot();
  });
}

void DailyRewardsGoldControl::UpdateProText() {
  const Configure& settings = *Configure::instance();
  proText->text = fmt::format("{}/{}", settings.FreeGoldMaxTimes - settings.CurFreeGoldTimes(),
                              settings.FreeGoldMaxTimes);
}

void DailyRewardsGoldControl::UpdateRedDot() {
  const Configure& settings = *Configure::instance();
  redDot->SetActive(Videos::IsReady());
  if (settings.CurFreeGoldTimes() >= settings.FreeGoldMaxTimes) Object().SetActive(false);
}

void RussiaWithNoAds::Created() {
  if (Configure::IsRussiaWithNoAds()) Object().SetActive(false);
}
