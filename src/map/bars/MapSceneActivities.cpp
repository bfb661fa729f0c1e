// The doors to events, the daily reward and the daily tasks.
#include <algorithm>
#include <utility>

#include "core/tables/ActivityRow.h"
#include "core/windows/PopupOpener.h"
#include "engine/scene/Templates.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Text.h"
#include "events/fishing/GeocachingData.h"
#include "events/tasks/DailyTasks.h"
#include "events/tasks/TaskManager.h"
#include "events/volcano/VolcanoData.h"
#include "map/MapWindows.h"
#include "map/entry/ObjectivesNewControl.h"
#include "map/road/MapScene.h"
#include "shop/rewards/RewardPopups.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

// --- Events of the table ---

void MapScene::ActivityButtonClick(int id) {
  if (id == ActivityRow::Volcano) return OpenVolcanoDlg();
  if (id == ActivityRow::Fishing) return OnClickGeocachingPopup();
  const GameData& player = *GameData::instance();
  Configure& settings = *Configure::instance();
  const Row* row = player.GetActivityInfo(id);
  if (!row) return;
  const ActivityRow event(*row);
  if (!event.award.empty()) {
    settings.ActivityGiftId = id;
    if (!RewardPopups::IsBusy() && OpenOnce(GiftPopup)) Start(ShowActivityInfo(), "ShowActivityInfo");
  } else if (event.IsLadder()) {
    settings.ActivityInfo = *row;
    CollectButtonClick();
  } else if (event.Is("season")) {
    if (player.CurOpenSeasonId > 1000) row = player.GetActivityInfo(player.CurOpenSeasonId);
    settings.ActivityInfo = row ? *row : Row();
    SeasonButtonClick();
  }
}

void MapScene::ActivityCollectAward(std::string_view AwardList, EnumAll::OutputType outputtype) {
  RewardPopups::Give(AwardList, outputtype, {.isShowDouble = true, .isSortInfo = true});
}

void MapScene::CollectButtonClick() { OpenOnce(CollectPopup); }
void MapScene::SeasonButtonClick() { OpenOnce(SeasonPopup); }
void MapScene::CollectExchangeButtonClick() { OpenOnce(CollectExchangeWin, Configure::CollectActivity()); }
void MapScene::PuzzleCollectButtonClick() {
  OpenOnce(PuzzleCollectWin, Configure::PuzzleCollectTemplate(), "CanvasH");
}

// --- Races and contests ---

void MapScene::OpenVolcanoDlg() {
  const VolcanoData::State state = VolcanoData::Instance()->ActivityState;
  OpenOnce(_VolcanoTip, state == VolcanoData::Running || state == VolcanoData::Finished
                            ? Configure::VolcanoPanel()
                            : Configure::VolcanoTip());
}

void MapScene::OpenVolcanoData() {
  const bool runs = VolcanoData::Instance()->IsRacing();
  CurOpenWin = _VolcanoTip = OpenWindow(runs ? Configure::VolcanoPanel() : Configure::VolcanoMatching());
}

// Not beside the window of a level, which would then count as his.
void MapScene::PirateKingClick() {
  if (IsChangingScene() || ObjectivesNewControl::IsOpen()) return;
  PiratekingIsShow = true;
  if (!SceneObject::Find("PirateKing(Clone)"))
    CurOpenWin = OpenWindow(Configure::PirateKing(), "Canvas", true);
}

Steps MapScene::PirateKingClickWait() {
  co_await Seconds(4);
  co_await MapWindows::AllClosed();
  if (!PiratekingIsShow) PirateKingClick();
}

void MapScene::SaveGoldenDragonBtnClick() {
  OpenOnce(SaveGoldenDragonWin, Configure::SnailRacingPopup(), "Canvas", true);
}

void MapScene::OnClickGeocachingPopup() { OpenOnce(GeocachingWin, Configure::Geocaching()); }

// The next round of the fishing contest.
Steps MapScene::Geocaching() {
  constexpr int kFromLevel = 29, kLastRound = 4;
  const std::shared_ptr<GeocachingData> contest = Configure::instance()->geocachingData;
  if (contest && GameData::instance()->openedLevel >= kFromLevel &&
      contest->geocaching_Now_Num < kLastRound) {
    GeocachingBtn->SetActive(false);
    contest->Set_Geocaching_Now(contest->geocaching_Now_Num + 1);
    contest->Reset();
  }
  co_await NextFrame();
}

// --- Piggy bank and win streak ---

void MapScene::GoldenPigButtonClick() { OpenOnce(GoldenPigWin, Configure::GoldenPig()); }

void MapScene::WinBuffButtonClick() {
  if (Configure::instance()->s5_ab_winbuff_ten == 1 && !SceneObject::Find("WinBuff_1(Clone)"))
    CurOpenWin = OpenWindow(Configure::WinBuff_1(), "CanvasH");
}

// --- The daily reward ---

void MapScene::DailyRewardsButtonClick(bool isAutoOpen) {
  if (SceneObject::Find("DailyRewardsPopup(Clone)")) return;
  _dailySignIsAutoOpen = isAutoOpen;
  Start(DailyRewardsButtonClick2(), "DailyRewardsButtonClick2");
}

// Others wait for the mark that was set for this window, so it goes even if the window never came.
Steps MapScene::DailyRewardsButtonClick2() {
  constexpr int kAboveWindows = 9;
  co_await NextFrame();
  OpenOnce(dailySignPopup, "CanvasH");
  co_await KeepInFront(Tops, kAboveWindows, [this] { return MapWindows::IsShown(dailySignPopup->popup); });
  std::string& awaited = Configure::instance()->WaitOpen;
  if (awaited == "DailyRewardsPopup") awaited.clear();
}

// --- The daily tasks ---

void MapScene::TasksButtonClick() {
  OpenOnce(TasksWin, Configure::DailyTasksPopup());
  TasksRed->SetActive(false);
  TaskManager::Instance()->IsResetData = false;
}

void MapScene::UpdateTask() {
  GameData& player = *GameData::instance();
  if (!player.IsTasksOpen()) return;
  player.AddTasksWithQuit();
  if (Configure::instance()->curPassLevel < 1) Start(ShowTaskAddWin(), "ShowTaskAddWin");

  TaskManager& tasks = *TaskManager::Instance();
  const bool giftWaits = tasks.getTaskAllFinishGift();
  const int finished = tasks.GetTaskRed();
  if (giftWaits) TasksRed->SetActive(false);
  TasksRed2->SetActive(giftWaits || finished > 0);
  TaskRedNumText->text = finished > 0 ? std::to_string(finished) : "!";
}

void MapScene::TaskAllGiftRed() { TasksRed2->SetActive(false); }

// A notice for each task that the last level has brought on. They lie with the bars, under every window.
Steps MapScene::ShowTaskAddWin() {
  constexpr float kLowest = 330, kApart = 124;
  TaskManager& tasks = *TaskManager::Instance();
  const TaskManager::Slots<int> added = std::exchange(tasks.TaskAddNum, {});
  float y = kLowest;
  for (int slot = 0; slot < TaskManager::TaskMaxNum; ++slot) {
    const auto i = static_cast<std::size_t>(slot);
    if (added[i] <= 0 || tasks.TaskGet[i] == 1) continue;
    TasksInfoWin = engine::Instantiate(Configure::DailyTask(slot), {.parent = Buttons.get()});
    if (!TasksInfoWin) break;
    TasksInfoWin->SetLocalPosition({0, y});
    TasksInfoWin->Destroy(5);
    Look<Animator>(TasksInfoWin->Get<Animator>())->Play("DailyTaskShow");
    TasksInfoWin->GetInChildren<DailyTasks>()->ShowAddTaskInfo(slot, added[i]);
    y += kApart;
    co_await Seconds(0.2);
  }
}

// --- Neither the game nor a tool calls these ---

Steps MapScene::GoldenPigButtonClickWait() {
  co_await AfterRewards();
  GoldenPigButtonClick();
}
