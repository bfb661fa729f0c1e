// Windows that open by themselves. There is no queue: each is asked in its turn, and waited for. None comes
// while the player is busy with another.
#include <utility>

#include "core/bus/EventNameConfig.h"
#include "core/tables/SystemUnlockManager.h"
#include "core/util/TimerManager.h"
#include "core/windows/PopupOpener.h"
#include "engine/World.h"
#include "engine/base/Random.h"
#include "engine/files/Store.h"
#include "events/daily/SevenDays.h"
#include "map/MapWindows.h"
#include "map/entry/ObjectivesNewControl.h"
#include "map/road/MapScene.h"
#include "map/road/Pass.h"
#include "services/adverts/MyAdRotator.h"
#include "services/adverts/Videos.h"
#include "shop/rewards/NewGiftControl.h"
#include "shop/rewards/RewardPopups.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

using engine::store;
using MapWindows::AllClosed;

namespace {

bool Chance(int percent) { return engine::random().rewards.Range(0, 100) < percent; }

bool WheelIsFree() {
  const TimerManager& timers = *TimerManager::instance();
  return timers.TimerRemainingHours_LuckySpin < 1 && timers.TimerRemainingMinutes_LuckySpin < 1 &&
         timers.TimerRemainingSeconds_LuckySpin < 1;
}

bool FreeGiftIsThere() {
  const TimerManager& timers = *TimerManager::instance();
  return timers.GetFreeGiftHours() < 1 && timers.GetFreeGiftMinutes() < 1 && timers.GetFreeGiftSeconds() < 1;
}

// True once a run, if the offer is due.
bool Once(bool& offered, bool due) {
  return Configure::instance()->s5_ab_autoshow == 1 && due && !std::exchange(offered, true);
}

}  // namespace

// --- On arrival ---

Steps MapScene::AutoOpenSevenDayGift() {
  if (Pass::IsUnderWay()) co_return;
  // No offer covers the tower or the bay that the player comes back to.
  if (MapWindows::IsShown(SaveGoldenDragonWin) || GameData::instance()->PirateKingId > 0) co_return;
  if (_isPersonEnterAnimating) {
    co_await While([this] { return _isPersonEnterAnimating; });
    if (ObjectivesNewControl::IsOpen()) co_return;  // the player was quicker; offers can wait
  }
  GameData& player = *GameData::instance();
  const Configure& settings = *Configure::instance();
  if (player.openedLevel == settings.RemoveAdsOpenLevel && IsRemoveAdsDue()) {
    co_await AllClosed();
    OfferRemoveAds();
  } else if (ShouldShowDailySignIn()) {
    Configure::instance()->WaitOpen = "DailyRewardsPopup";
    co_await OpenSevenDayPopup();
  } else if (Once(player.IsAutoShowedThanksGivingGif, player.IsAutoOpenThanksGivingGift())) {
    co_await AllClosed();
    ThanksGivingGiftButtonClick();
  } else {
    TryOpenGoldLevelGiftShowFromQueue();
    co_await AllClosed();
    if (!OfferOnArrival()) co_await DelayOpenObjectivesNewCoroutine();
  }
}

bool MapScene::OfferOnArrival() {
  GameData& player = *GameData::instance();
  const Configure& settings = *Configure::instance();
  const bool packUnsold =
      std::min(player.IsBuyVersionGiftCount1, player.IsBuyVersionGiftCount2) < Configure::cur_version_code;
  if (Once(player.IsAutoShowedThanksGivingGif2,
           player.openedLevel >= settings.twoGiftAllLevel && packUnsold)) {
    ThanksGivingGiftButtonClick2();
  } else if (settings.s5_ab_autoshow == 1 && player.IsAutoOpenLimitedGift()) {
    OfferLimitedTimeGift();
  } else if (Once(player.IsAutoShowedPig, player.goldenPigCoin >= settings.golden_pig_coin_list[2])) {
    GoldenPigButtonClick();
  } else if (IsRemoveAdsDue() && Videos::IsReady() && player.openedLevel >= settings.RemoveAdsOpenLevel) {
    OfferRemoveAds();
  } else {
    return false;
  }
  return true;
}

bool MapScene::IsRemoveAdsDue() {
  return MyAdRotator::HasAnyToRemove() && !GameData::instance()->IsAutoRemoveAds &&
         Configure::instance()->s5_ab_insert_buyremove == 1;
}

Ref<SceneObject> MapScene::OfferRemoveAds() {
  GameData::instance()->IsAutoRemoveAds = true;
  OnClickRemoveAds();
  return RemoveAdsWin;
}

Ref<SceneObject> MapScene::OfferLimitedTimeGift() {
  GameData::instance()->IsAutoShowedLTGift = true;
  LimitedTimeGiftButtonClick();
  return LimitedTimeGiftWin;
}

// Silver coins from the bonus level become gold, one for one.
void MapScene::TryOpenGoldLevelGiftShowFromQueue() {
  GameData& player = *GameData::instance();
  if (player.silverCoinCount < 1) return;
  RewardPopups::OpenNewGift()->SetCommonInfo("9#" + std::to_string(std::exchange(player.silverCoinCount, 0)),
                                             EnumAll::OutputType::none, {.ItemFlyArcHeight = 600});
}

// --- The daily reward ---

bool MapScene::ShouldShowDailySignIn() {
  const Configure& settings = *Configure::instance();
  if (!GameData::instance()->IsDailySignOpen() || settings.AutoRunLevel || settings.AutoRunLevelTestPass ||
      settings.HaveWaitOpen())
    return false;
  return SevenDays::CanGet();
}

// Among the rewards that came before it, the player may have opened it and taken the gift.
Steps MapScene::OpenSevenDayPopup() {
  co_await AfterRewards();
  if (SevenDays::CanGet()) co_return co_await OpenDailySignInCore();
  Configure::instance()->WaitOpen.clear();
}

Steps MapScene::OpenDailySignInFromQueue() {
  Configure::instance()->WaitOpen = "DailyRewardsPopup";
  co_await OpenDailySignInCore();
}

Steps MapScene::OpenDailySignInCore() {
  if (!Videos::IsReady()) Videos::Request();
  DailyRewardsButtonClick(true);
  co_return;
}

// --- After a win ---

Steps MapScene::ShowAfterPass(int opened) {
  co_await TryOpenSocialFirstLoadingFromQueue();
  co_await TryOpenReturnGiftFromQueue();
  co_await TryOpenVersionCodeUpdateFromQueue();
  co_await TryOpenShowTaskAddWinFromQueue();
  co_await TryOpenEndlessTreasureFromQueue();
  co_await AllClosed();
  ShowLevelGift(opened);
  co_await AllClosed();
  OfferAfterPass(opened);
  co_await AllClosed();
  co_await OfferVideos(opened);
  co_await AllClosed();
  if (!ShouldShowDailySignIn()) co_return;
  co_await OpenDailySignInFromQueue();
  co_await While([] { return Configure::instance()->HaveWaitOpen(); });
  co_await AllClosed();
}

Steps MapScene::TryOpenSocialFirstLoadingFromQueue() {
  if (store().GetInt(Configure::fb_first_loading) != 1) co_return;
  co_await AllClosed();
  co_await SocialFirstLoadingWait();
}

Steps MapScene::TryOpenReturnGiftFromQueue() {
  co_await AllClosed();
  ReturnGiftUpdate();
}

Steps MapScene::TryOpenVersionCodeUpdateFromQueue() {
  co_await AllClosed();
  VersionCodeUpdate();
}

Steps MapScene::TryOpenShowTaskAddWinFromQueue() {
  if (Pass::IsUnderWay()) co_await ShowTaskAddWin();
}

Steps MapScene::TryOpenEndlessTreasureFromQueue() {
  GameData& player = *GameData::instance();
  const Configure& settings = *Configure::instance();
  if (player.openedLevel != settings.TreasureOpenLevel || settings.s5_ab_endless < 1 || !Videos::IsReady() ||
      std::exchange(player.IsAutoRemoveAds, true))
    co_return;
  co_await AllClosed();
  Shop3ButtonClick();
}

void MapScene::OfferAfterPass(int opened) {
  constexpr int kFestivalLevel = 15;
  GameData& player = *GameData::instance();
  if (player.IsAutoOpenLimitedGift()) OfferLimitedTimeGift();
  if (player.IsAutoOpenThanksGivingGift() && Configure::instance()->s5_ab_open_fishing2 == 0) {
    player.IsAutoShowedThanksGivingGif = true;
    ThanksGivingGiftButtonClick();
  } else if (opened == kFestivalLevel && player.GetCollectActivityTime() > 0) {
    CollectExchangeButtonClick();
  }
}

// The wheel; else now and then the end of adverts, and a free gift.
Steps MapScene::OfferVideos(int opened) {
  const Configure& settings = *Configure::instance();
  const bool canSpin = opened >= settings.LuckySpinOpenLevel && Videos::IsReady() && WheelIsFree();
  if (opened == settings.RemoveAdsOpenLevel) {
    if (canSpin && IsRemoveAdsDue()) OfferRemoveAds();
    co_return;
  }
  if (canSpin && (settings.LuckySpinIsGet == 0 || Chance(30))) {
    LuckySpinButtonClick();
    co_return;
  }
  if (canSpin && opened > settings.LuckySpinOpenLevel && IsRemoveAdsDue() && Chance(30)) {
    OfferRemoveAds();
    co_await AllClosed();
  }

  const Ref<SystemUnlockManager> unlocks = SystemUnlockManager::Instance;
  if (!unlocks || !unlocks->IsSystemUnlockedByLevel("gift_level", opened)) co_return;
  if (!Chance(25) || !Videos::IsReady() || !FreeGiftIsThere()) co_return;
  EventProcess(EventNameConfig::EVENT_OPEN_FREEGIFT, {});
}
