/*
 * Ties the paths of the windows for shop, gifts, wheels, rating and videos to the functions that
 * build them. AddShopTemplates fills a table of pairs, passes each to the given Templates and then
 * lets the reward tips register their own. No window is built here: only the function is handed
 * over. A window opened by path needs the same text that stands in its row, which is why many rows
 * take it from Configure or MapWindows.
 */
#include "shop/Templates.h"

#include "engine/scene/Templates.h"
#include "events/collect/CollectActivityNotEnough.h"
#include "events/daily/DailyRewardsPopupControl.h"
#include "map/MapWindows.h"
#include "shop/awards/AdPropControl.h"
#include "shop/awards/MapAwards.h"
#include "shop/awards/Notices.h"
#include "shop/awards/Rating.h"
#include "shop/awards/StarAwardControl.h"
#include "shop/endless/Shop3Control.h"
#include "shop/endless/Shop6Control.h"
#include "shop/lives/ShopLifeControl.h"
#include "shop/rewards/GiftControl.h"
#include "shop/rewards/NewGiftControl.h"
#include "shop/rewards/RewardTips.h"
#include "shop/spin/FortuneWheelManager.h"
#include "shop/spin/FortuneWheelManagerNew.h"
#include "shop/videos/FreeGiftControl.h"
#include "shop/videos/GoldCoinTips.h"
#include "shop/videos/LevelAdPropControl.h"
#include "shop/videos/VideoOfferButton.h"
#include "shop/windows/GiftOffers.h"
#include "shop/windows/LoadingBgControl.h"
#include "shop/windows/ShopPropControl.h"
#include "shop/windows/ShopWinControl.h"
#include "state/config/Configure.h"

void AddShopTemplates(engine::Templates& templates) {
  // Each builder must be a plain function that takes the window's object and returns nothing, so
  // it can carry no state of its own. The table is filled anew on every call, with the paths that
  // Configure gives at that moment; a path that changes later is not picked up. The paths are held
  // only as views, so the text behind each must outlive the table.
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
      {Configure::VideoLoad(), BuildVideoLoad},
      {"UI/LevelMap/AwardAd/Fuli2", BuildFuli2},
      {MapWindows::kFuli3, BuildFuli3},
      {MapWindows::kLuckySpin, BuildLuckySpinPopup},
      {MapWindows::kLuckySpinNew, BuildLuckySpinPopupNew},
      {MapWindows::kDailyRewards, BuildDailyRewardsPopup},
      {MapWindows::kFreeGift, BuildFreeGift},
      {Configure::FreeGiftGold(), BuildFreeGiftGold},
      {Configure::LevelAdProp(), BuildLevelAdProp},
      {MapWindows::kGoldCoinTip, BuildGoldCoinTip},
      {MapWindows::kGoldCoinEndTip, BuildGoldCoinEndTip},
      {Configure::Shop3(), BuildShop3},
      {Configure::Shop6(), BuildShop6},
      {Configure::NotEnough(), BuildNotEnough},
  };
  // The view is turned into a string here, so what is passed on does not depend on the text behind
  // the table.
  for (const auto& [path, build] : windows) templates.Add(std::string(path), build);

  // Registered apart from the table, by a function that needs the same Templates.
  AddRewardTips(templates);
}
