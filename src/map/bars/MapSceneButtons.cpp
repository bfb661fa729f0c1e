// Which buttons of the bars are there.
#include "core/bus/EventNameConfig.h"
#include "engine/ui/Text.h"
#include "events/piggy/PiggyBank.h"
#include "events/schedule/ActivityControl.h"
#include "map/bars/MapBars.h"
#include "map/road/MapScene.h"
#include "services/adverts/MyAdRotator.h"
#include "shop/lives/Life.h"
#include "state/config/ActivityManager.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

namespace {

void ShowWhileOpen(SceneObject& button) {
  GameData& player = *GameData::instance();
  ActivityControl& control = *button.Get<ActivityControl>();
  const bool isSeason = control.ActivityId >= 1000 && control.ActivityId <= 1999;
  if (isSeason && player.CurOpenSeasonId != 0) control.UpdateActInfo(player.CurOpenSeasonId);
  const bool open = player.ActivityIsOpen(control.ActivityId);
  button.SetActive(open);
  if (open) {
    ActivityManager::instance()->AddActivity(control.ActivityId);
    if (control.RedDot) control.UpdateRed();
  }
  if (isSeason) Configure::instance()->SetMaxLifeAdd(open && !player.SeasonTimeOver);
}

bool MayAskForBanner() {
  const GameData& player = *GameData::instance();
  const bool early = Configure::instance()->s5_ab_show_banner != 0;
  return player.firstPay == 0 && (early ? player.openedLevel > 5 : player.openedLevel >= player.AdOpenLevel);
}

}  // namespace

void MapScene::UpdateBtnShow() {
  GameData& player = *GameData::instance();
  const Configure& settings = *Configure::instance();
  GoldenPigBtn->SetActive(PiggyBank::IsThere());
  WinBuffBtn->SetActive(settings.s5_ab_winbuff_ten == 1 && player.IsActivityOpen("winbuff"));
  GoldCoinBtn->SetActive(player.openedLevel >= settings.GoldCoinLevelOpenLevel &&
                         settings.s5_ab_goldcoin_level != 0 && settings.goldcoin_current_progress != 0);
}

void MapScene::SetPraiseBtnEnable() { PraiseBtn->SetActive(Configure::instance()->HateGame == 0); }

void MapScene::updateActivityIconListWait() {
  for (const Look<SceneObject>& button : ActivityIconList) {
    if (button) ShowWhileOpen(*button);
  }
  ActivityManager::CheckResetData();
}

// --- The banner ---

void MapScene::IsShowAdService(bool justPosition) {
  const Ref<MyAdRotator> adverts = MyAdRotator::current;
  const bool loaded = adverts && adverts->IsBannersLoaded();
  const bool shown = loaded && !GameData::instance()->AdServiceIsHide();
  IsShowAdServiceEffect(shown);
  if (loaded && !justPosition) {
    EventSystem::PushDelayEvent(shown ? EventNameConfig::EVENT_ADSERVICE_BANNER_SHOW
                                      : EventNameConfig::EVENT_ADSERVICE_BANNER_HIDE);
  }
  if (adverts && !loaded && MayAskForBanner()) adverts->ShowBanner(AdNetworkName);
}

void MapScene::IsShowAdServiceEffect(bool IsShow) {
  GameData::instance()->IsShowBannerView = IsShow;
  AdServiceShowAni1->Play(IsShow ? "AdServiceShowAni1" : "AdServiceShowAni1stop");
  AdServiceShowAni2->Play(IsShow ? "AdServiceShowAni2" : "AdServiceShowAni2stop");

  // The land ends above it too, or the bar would cover the way back to the last chapter.
  engine::ui::Place& land = engine::UiRect::Of(*scrollview)->place;
  land.at.y = IsShow ? kBanner : 0;
  land.size.y = -land.at.y;
}

// --- The gift that is sold for a time ---

void MapScene::UpdateTimer() {
  if (LimitedTimeGiftIsOpen) SetNextFreeTime();
}

void MapScene::SetNextFreeTime() { UpdateFreeTurnTimer(GameData::instance()->LimitedTimeGiftSecondsLeft()); }

void MapScene::UpdateFreeTurnTimer(float timeTemp) {
  LimitedTimeGiftIsOpen = timeTemp > 0;
  LimitedTimeGiftBtn->SetActive(LimitedTimeGiftIsOpen);
  LimitedTimeGiftText->text = CountdownText(timeTemp);
}
