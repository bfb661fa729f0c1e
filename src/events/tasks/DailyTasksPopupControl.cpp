#include "events/tasks/DailyTasksPopupControl.h"

#include <fmt/format.h>

#include <algorithm>

#include "core/widgets/Ornaments.h"
#include "core/windows/WindowFrame.h"
#include "engine/scene/Templates.h"
#include "events/tasks/DailyTasks.h"
#include "events/tasks/TaskManager.h"
#include "hud/windows/SeasonTipsControl.h"
#include "shop/rewards/RewardPopups.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

namespace ui = engine::ui;
using E = EventNameConfig;
using engine::Motion;

namespace {

std::string Gift() {
  return GameData::AwardStr("9#100:13#30:14#10", Configure::instance()->IsPuzzleAddBuff ? "17#1" : "");
}

}  // namespace

DailyTasksPopupControl::DailyTasksPopupControl()
    : Subscriber({E::EVENT_UPDATE_TASK_PRO, E::EVENT_ANOTHER_DAY}) {}

void DailyTasksPopupControl::Started() {
  TaskManager::Instance()->OnCompleteHandler.Add(this, [this](const MyEventArgs&) { Init(); });
  Init();
}

void DailyTasksPopupControl::Init() {
  for (const Ref<DailyTasks>& note : DailyList) note->UpdateTaskInfo();
  UpdateTaskAllFinishGift();
  SetBar();
}

void DailyTasksPopupControl::UpdateTaskAllFinishGift() {
  const TaskManager& tasks = *TaskManager::Instance();
  GetGiftPic->SetActive(tasks.TaskAllFinish == 1);
  GiftPic->sprite = tasks.TaskAllFinish == 1 ? "shop/chest_2_open" : "shop/chest_2";
  Ani->Play(tasks.getTaskAllFinishGift() ? "DailyTasktips" : "DailyTaskdile");
}

void DailyTasksPopupControl::SetBar() {
  const int claimed = std::min(TaskManager::Instance()->Claimed(), TaskManager::kClaimsForGift);
  BarText->text = fmt::format("{}/{}", claimed, TaskManager::kClaimsForGift);
  Bar->SetValue(static_cast<float>(claimed) / TaskManager::kClaimsForGift);
}

void DailyTasksPopupControl::ShowTips() {
  TaskManager& tasks = *TaskManager::Instance();
  if (!tasks.getTaskAllFinishGift()) return JustShowTips();
  tasks.TaskAllFinishGift();
  RewardPopups::GiveInBox(
      {.itemList = Gift(), .outPutType = EnumAll::OutputType::dailyTask, .chest = "shop/chest_2"},
      "IDS_COMMON_TASKS_GET");
  UpdateTaskAllFinishGift();
  GameData::instance()->DailyTasksEvent("4");
  EventSystem::PushDelayEvent(E::EVENT_UPDATE_TASK);  // the map's dot
}

void DailyTasksPopupControl::JustShowTips() {
  constexpr float kOffTheEdge = -60;  // with a card more, it is wider
  const bool hasCard = Configure::instance()->IsPuzzleAddBuff;
  const Ref<SceneObject> tips = engine::Instantiate(
      hasCard ? Configure::DailyTaskTips4() : Configure::DailyTaskTips3(), {.parent = &GiftPic->Object()});
  tips->Get<SeasonTipsControl>()->SetInfo(Gift());
  if (hasCard) engine::UiRect::Of(*tips->Child("Bubble"))->place.at.x += kOffTheEdge;
}

namespace {

void AddChest(engine::Image& board, DailyTasksPopupControl& tasks) {
  static const engine::ClipTable clips = {
      {.name = "DailyTaskdile"},
      {.name = "DailyTasktips", .length = 1, .loop = true, .motion = {Motion::Rock(9), Motion::Breathe()}}};
  AddWords(board, "Hint", {.at = {-130, -590}, .size = {520, 100}}, "IDS_TASKS_CHEST", 42);
  tasks.Bar = ui::AddSlider(board, "Claims", {.at = {-130, -684}, .size = {520, 68}});
  tasks.BarText = AddFigure(*tasks.Bar, "Count", ui::Filling(6), 44);
  engine::Button& chest =
      ui::AddButton(board, "ChestBtn", {.at = {270, -630}, .size = {270, 270}}, {.sprite = "shop/chest_2"});
  chest.onClick.Add(&tasks, &DailyTasksPopupControl::ShowTips);
  tasks.GiftPic = chest.Get<engine::Image>();
  tasks.Ani = chest.Object().Add<Animator>().Use(clips);
  tasks.GetGiftPic = Hidden(AddPicture(chest, "Taken", {.at = {80, -70}, .size = {110, 110}}, "ui/check"));
}

void BuildDailyTasks(SceneObject& window) {
  auto& tasks = window.Add<DailyTasksPopupControl>();
  engine::Image& board =
      BuildWindow(window, {.title = "IDS_TASKS_TITLE", .size = {1000, 1600}, .panel = "tasks/board"});
  engine::UiRect::Of(*board.Object().Child("TitlePlate"))->place.at.y = -130;
  for (int i = 0; i < TaskManager::TaskMaxNum; ++i)
    tasks.DailyList.emplace_back(&AddTaskNote(board, i, {0, 440 - 198 * static_cast<float>(i)}));
  AddChest(board, tasks);
}

}  // namespace

void AddTaskTemplates(engine::Templates& templates) {
  templates.Add(std::string(Configure::DailyTasksPopup()), BuildDailyTasks);
  templates.Add(std::string(Configure::DailyTask(0)), BuildTaskNotice);
}
