#include "events/daily/DailyRewardsPopupControl.h"

#include "core/util/TimeUtil.h"
#include "core/widgets/AnimatedButton.h"
#include "core/windows/Popup.h"
#include "core/windows/WindowFrame.h"
#include "engine/World.h"
#include "engine/files/Store.h"
#include "events/collect/CollectActivityControl.h"
#include "map/MapWindows.h"
#include "map/road/MapScene.h"
#include "services/adverts/Videos.h"
#include "shop/rewards/RewardPopups.h"
#include "shop/videos/VideoOfferButton.h"
#include "shop/windows/ShopParts.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

namespace ui = engine::ui;
using Event = EventNameConfig;

namespace {

constexpr double kTicking = 0.7;  // the day is ticked off before its gift flies out

// It comes up right under the finger. Who still taps at the gift buys nothing.
Steps OpenMarket() {
  co_await MapWindows::AllClosed();
  MapScene& map = *MapScene::instance;
  map.CollectExchangeButtonClick();
  if (map.CollectExchangeWin) map.CollectExchangeWin->Get<CollectActivityControl>()->SellLater(0.8);
}

}  // namespace

DailyRewardsPopupControl::DailyRewardsPopupControl()
    : Subscriber({Event::EVENT_DAILYAWARD_GET, Event::EVENT_DAILYREWARD_DOUBLE_BYVIDEO}) {}

void DailyRewardsPopupControl::Started() {
  Configure::instance()->WaitOpen = "DailyRewardsPopup";
  getUpdate();
  ClostBtn->SetActive(!CanGet || !MapScene::instance || !MapScene::instance->IsDailySignAutoOpen());
}

void DailyRewardsPopupControl::Destroyed() {
  if (Configure::current) Configure::current->WaitOpen.clear();
}

void DailyRewardsPopupControl::getUpdate() {
  const bool due = SevenDays::CanGet();  // after a claim too, if midnight came during its video
  CanGet = due && !_isClaimed;
  GetLeftBtn->SetActive(CanGet);
  ADBtn->Object().SetActive(CanGet);
  GetOkObj->SetActive(!due);
  for (const Ref<DailyRewardControl>& cell : DailyReawrdList) cell->getUpdate();
  if (!CanGet) return;
  engine::store().SetInt("string_daily_rewards_first_shown", 1);
  if (!Videos::IsReady()) Videos::Request();
}

void DailyRewardsPopupControl::Update() {
  ADBtn->ShowVideo();
  NextTimeText->text = TimeToMidnight(TimeUtil::GetGameTime());
  if (!_isClaimed && CanGet != SevenDays::CanGet()) getUpdate();
}

// --- The claim ---

void DailyRewardsPopupControl::RequestDailyRewardDoubleByVideo() {
  if (CanGet && Videos::Show("DailyRewardDouble")) _videoDay = SevenDays::Stamp();
}

void DailyRewardsPopupControl::EventProcess(std::string_view cmd, const Value&) {
  GetAwardBtn(cmd == Event::EVENT_DAILYREWARD_DOUBLE_BYVIDEO);
}

bool DailyRewardsPopupControl::OnBack() {
  if (!CanGet && !_isClaimed) Get<Popup>()->Dismiss();
  GetAwardBtn(false);
  return true;
}

void DailyRewardsPopupControl::GetAwardBtn(bool isFromDailyDouble) {
  if (!CanGet || Get<Popup>()->IsClosing()) return;
  const std::string reward(SevenDays::RewardOf(SevenDays::Day()));
  DailyRewardControl& today = *DailyReawrdList.at(static_cast<std::size_t>(SevenDays::Day() - 1));
  SevenDays::MarkClaimed(isFromDailyDouble ? _videoDay : SevenDays::Stamp());
  if (const Ref<MapScene> map = MapScene::instance) {
    map->StarAwardResult(reward, kTicking, today.Object(), UseNewGift, isFromDailyDouble);
  } else {
    RewardPopups::Give(reward, EnumAll::OutputType::dailySign, {.isFromDailyDouble = isFromDailyDouble});
  }
  _isClaimed = true;
  ClostBtn->SetActive(false);
  getUpdate();
  today.tick->Play("gou");
  Start(CloseWin(), "CloseWin");
}

Steps DailyRewardsPopupControl::CloseWin() {
  co_await Seconds(kTicking + 0.05);
  Get<Popup>()->Close();
  GameData& player = *GameData::instance();
  const bool festivalRuns = player.GetCollectActivityTime() >= 1;
  if (!festivalRuns) player.IsActivityOpen("starup");  // asking opens it when it is due
  const Ref<MapScene> map = MapScene::instance;
  if (!map) co_return;
  if (festivalRuns) map->Start(OpenMarket(), "OpenMarket");
  map->OpenObjectivesAfterLuckySpinClose();
}

void BuildDailyRewardsPopup(SceneObject& window) {
  DailyRewardsPopupControl& week = window.Add<DailyRewardsPopupControl>();
  engine::Image& panel =
      BuildWindow(window, {.title = "IDS_MAP_DAILY_GIFT", .size = {980, 1400}, .backCloses = false});
  week.ClostBtn = panel.Object().Child("CloseBtn");
  for (int i = 0; i < SevenDays::kDays; ++i) {
    const ui::Place small{.at = {296.f * static_cast<float>(i % 3 - 1), i < 3 ? 430.f : 100.f},
                          .size = {290, 324}};
    const ui::Place wide{.at = {0, -230}, .size = {882, 324}};
    week.DailyReawrdList[static_cast<std::size_t>(i)] =
        AddDailyReward(panel, i + 1, i + 1 < SevenDays::kDays ? small : wide);
  }

  AnimatedButton& take =
      AddGoldButton(panel, "DailyTakeBtn", {.anchor = ui::kBottom, .at = {-225, 165}, .size = {430, 160}},
                    "IDS_REWARD_TAKE");
  take.onClick.Add(&week, [&week] { week.GetAwardBtn(false); });
  week.GetLeftBtn = take.Object();
  week.ADBtn = AddVideoOfferButton(panel, "DailyDoubleBtn",
                                   {.anchor = ui::kBottom, .at = {225, 165}, .size = {430, 160}},
                                   {.video = "IDS_LEVEL_DOUBLE_COINS"});
  week.ADBtn->onUse = [&week] { week.RequestDailyRewardDoubleByVideo(); };

  engine::UiRect& done = ui::AddRect(panel, "Done", {.anchor = ui::kBottom, .at = {0, 165}});
  AddWords(done, "Words", {.at = {0, 70}, .size = {820, 70}}, "IDS_DAILY_NEXT", 46);
  week.NextTimeText = AddClockPlate(done, "NextTime", {.at = {0, -35}, .size = {400, 104}});
  week.GetOkObj = done.Object();
}
