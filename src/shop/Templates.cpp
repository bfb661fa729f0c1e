#include "shop/Templates.h"

#include "engine/scene/Templates.h"
#include "shop/awards/AdPropControl.h"
#include "shop/awards/MapAwards.h"
#include "shop/awards/Notices.h"
#include "shop/awards/Rating.h"
#include "shop/awards/StarAwardControl.h"
#include "shop/lives/ShopLifeControl.h"
#include "shop/rewards/GiftControl.h"
#include "shop/rewards/NewGiftControl.h"
#include "shop/rewards/RewardTips.h"
#include "shop/windows/GiftOffers.h"
#include "shop/windows/LoadingBgControl.h"
#include "shop/windows/ShopPropControl.h"
#include "shop/windows/ShopWinControl.h"
#include "state/config/Configure.h"

void AddShopTemplates(engine::Templates& templates) {
  const std::pair<std::string_view, void (*)(SceneObject&)> windows[] = {
      {Configure::Gift(), BuildGift},
      {Configure::NewGift(), BuildNewGift},
      {Configure::ShopWin(), BuildShopWin},
      {Configure::ShopProp(), BuildShopProp},
      {Configure::ShopLifeWin(), BuildShopLife},
      {"UI/Shop/LifePopup", BuildLifePopup},
      {Configure::LimitedTimeGift(), BuildLimitedTimeGift},
      {Configure::ThanksGivingGift(), BuildThanksGivingGift},
      {Configure::ThanksGivingGift2(), BuildThanksGivingGift2},
      {"UI/Shop/WorldCupGift", BuildWorldCupGift},
      {Configure::RemoveAds(), BuildAbsTip},
      {Configure::StarAward(), BuildStarAward},
      {"UI/LevelMap/AwardStar/StarAward_1", BuildStarAwardResult},
      {Configure::AdProp(), BuildAdProp},
      {Configure::SocialAwardItem(), BuildAwardItemPopup},
      {"UI/LevelMap/Gift/ReturnGift", BuildReturnGift},
      {LoadingBgControl::kTemplate, BuildLoadingBg},
      {Configure::PingfenWin(), BuildRatingStars},
      {"UI/Appraise/pingjia_2", BuildRatingReasons},
      {"UI/Appraise/pingjia_3", BuildRatingThanks},
      {"UI/Appraise/pingjia_4", BuildRatingStore},
  };
  for (const auto& [path, build] : windows) templates.Add(std::string(path), build);

  const std::pair<std::string_view, Notice> notices[] = {
      {Configure::VideoLoad(), {"IDS_COMMON_SHOP_WAIT", "ui/video", "IDS_VIDEO_LOADING"}},
      {"UI/LevelMap/AwardAd/Fuli2", {"IDS_LIFE_TITLE", "shop/hearts", "IDS_LIFE_ABOUT"}},
      {"UI/LevelMap/AwardAd/Fuli3", {"IDS_REWARD_TITLE", "shop/box", "IDS_REWARD_ABOUT"}},
  };
  for (const auto& row : notices) {
    templates.Add(std::string(row.first),
                  [notice = row.second](SceneObject& window) { BuildPlainNotice(window, notice); });
  }
  AddRewardTips(templates);
}
