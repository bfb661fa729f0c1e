#include "events/fishing/GeocachingTask.h"

#include <fmt/format.h>

#include <cmath>

#include "core/bus/EventNameConfig.h"
#include "core/tables/ActivityRow.h"
#include "core/text/LocalizationText.h"
#include "core/windows/Popup.h"
#include "engine/World.h"
#include "engine/files/Store.h"
#include "engine/scene/Scenes.h"
#include "events/fishing/GeocachingData.h"
#include "events/fishing/InfiniteScrollView.h"
#include "services/adverts/Videos.h"
#include "shop/catalogue/Purchaser.h"
#include "shop/rewards/OwedRewards.h"
#include "shop/rewards/RewardPopups.h"
#include "state/config/ActivityManager.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

namespace {

using E = EventNameConfig;
constexpr std::string_view kPondWasShown = "GeocachingStart";

GeocachingData& Contest() { return *Configure::instance()->geocachingData; }

int SecondsOfWeekLeft() {
  const Row* row = GameData::instance()->GetActivityInfo(ActivityRow::Fishing);
  return row ? ActivityManager::GetActivityTimeByWeek(ActivityRow::Fishing, ActivityRow(*row).other1) : 0;
}

void Settle(std::optional<int> owed) {
  if (owed) RewardPopups::Show(OwedRewards::Settle(*owed));
}

}  // namespace

GeocachingTask::GeocachingTask() : Subscriber({E::EVENT_GEOCACHING_SHOPING}, Hears::SinceCreated) {}

void GeocachingTask::Started() {
  SetNowAndOldMoney();
  scrollView->Init(Contest().LevelNum(), Contest().GetCount());
  if (!Videos::IsReady()) Videos::Request();
  TimerText();
  Every(0.25, [this] {
    TimerText();
    const bool isNewWeek = scrollView->levelNum > Contest().LevelNum();
    if (SecondsOfWeekLeft() == 0 || isNewWeek) Get<Popup>()->Close();
  });
  if (engine::store().GetInt(kPondWasShown) != 1) Start(ShowPondOnce(), "ShowPondOnce");
}

// What the map can't show any more stays owed until the next one.
void GeocachingTask::Destroyed() {
  if (engine::scenes().Unloading() || engine::world().Quitting()) return;
  HandOver();
  EventSystem::PushDelayEvent(E::EVENT_FISHING_BUTTON_UPDATE);
}

void GeocachingTask::SetNowAndOldMoney() {
  oldMoney->text = Contest().oldcost;
  nowMoney->text = Purchaser::PriceOf(Contest().buyid);
  oldMoney->Object().SetActive(nowMoney->text == Contest().nowcost);  // else it is of another currency
  AllGlod->text = Contest().AllGlodS();
}

void GeocachingTask::TimerText() {
  const GeocachingData& contest = Contest();
  const int rest = static_cast<int>(std::ceil(contest.GeocachingTime()));
  WatchBtn->SetActive(!contest.IsFinished());
  ShopBtn->SetActive(!contest.IsFinished());
  AllBtn->SetActive(contest.IsFinished());
  WatchBtnNowIcon->SetActive(rest == 0 && Videos::IsReady());
  WatchBtnLoadIcon->SetActive(rest > 0);
  WatchText_time->text = fmt::format("{:02}:{:02}", rest / 60, rest % 60);
  Watch_text->Say(Videos::IsReady() || Videos::IsPlaying() ? "IDS_GEOCACHING_3" : "IDS_GEOCACHING_4");
  AllGlod_text->Say("IDS_GEOCACHING_2", contest.Get_Geocaching_Now() + 1, contest.LevelNum(),
                    contest.GetCount() - 1);
  activityTime->text = GameData::ChangeTimeToString(SecondsOfWeekLeft());
}

Steps GeocachingTask::ShowPondOnce() {
  MaskIcon->SetActive(true);
  co_await scrollView->ShowAll();
  MaskIcon->SetActive(false);
  engine::store().SetInt(kPondWasShown, 1);
}

// --- Catching ---

// The rest between two catches is only advice.
void GeocachingTask::OnWatchBtn() {
  if (!Videos::IsReady()) return Videos::Request();
  Start(CastLine(), "CastLine");
}

Steps GeocachingTask::CastLine() {
  MaskIcon->SetActive(true);
  co_await scrollView->SetScrollVlue();
  MaskIcon->SetActive(false);
  Videos::Show(kVideo);
}

void GeocachingTask::OnShopBtn() {
  Start(scrollView->SetScrollVlue());
  Purchaser::current()->BuyProduct(Contest().buyid);
}

// The shop has granted all.
void GeocachingTask::EventProcess(std::string_view, const Value&) { Start(ReelIn(0.1f), "ReelIn"); }

void GeocachingTask::PayVideo() {
  if (const Ref<GeocachingTask> window = SceneObject::FindFirst<GeocachingTask>()) return window->WathcNow();
  Settle(Contest().ClaimStage());
  EventSystem::PushDelayEvent(E::EVENT_FISHING_BUTTON_UPDATE);
}

void GeocachingTask::WathcNow() {
  HandOver();
  _owed = Contest().ClaimStage();
  Videos::Request();
  Start(ReelIn(0.5f), "ReelIn");
}

Steps GeocachingTask::ReelIn(float ShowTime) {
  TimerText();
  MaskIcon->SetActive(true);
  co_await While(Videos::IsPlaying);
  while (scrollView->levelNum < Contest().LevelNum()) co_await scrollView->SetItem(ShowTime);
  MaskIcon->SetActive(false);
  HandOver();
}

void GeocachingTask::HandOver() { Settle(std::exchange(_owed, std::nullopt)); }
