#include "events/tasks/DailyTasks.h"

#include <fmt/format.h>

#include <algorithm>

#include "core/bus/EventSystem.h"
#include "core/text/Label.h"
#include "core/widgets/AnimatedButton.h"
#include "core/widgets/Ornaments.h"
#include "core/windows/WindowFrame.h"
#include "events/tasks/TaskManager.h"
#include "shop/rewards/RewardPopups.h"
#include "shop/rewards/StarAwardItemControl.h"
#include "state/events/TaskKinds.h"
#include "state/save/GameData.h"

namespace ui = engine::ui;
using engine::Motion;

namespace {

TaskManager& Tasks() { return *TaskManager::Instance(); }

// A task that nobody knows gets a tile with its number.
std::string IconOf(int task) {
  if (task == 0) return {};
  return task <= kTaskKindNumber ? std::string(kTaskKinds[task - 1].picture) : std::to_string(task);
}

}  // namespace

void DailyTasks::ShowTask(int progress) {
  const int id = Tasks().TaskId[Index], target = Tasks().TaskProMax[Index];
  Icon->sprite = IconOf(id);
  Info->Say(fmt::format("IDS_COMMON_TASKS_INFO_{}", id), target);
  ShowProgress(static_cast<float>(progress));
}

void DailyTasks::ShowProgress(float progress) {
  const int target = std::max(1, Tasks().TaskProMax[Index]);
  progess->SetValue(progress / static_cast<float>(target));
  progessTxt->text = fmt::format("{}/{}", std::min(static_cast<int>(progress), target), target);
}

// --- On the board ---

void DailyTasks::UpdateTaskInfo() {
  const TaskManager& tasks = Tasks();
  const bool claimed = tasks.TaskGet[Index] == 1;
  Object().SetActive(tasks.TaskProMax[Index] > 0);
  ShowTask(tasks.TaskPro[Index]);
  const Goods reward = Rewards::Read(tasks.TaskAward[Index]);
  Award->Object().SetActive(!claimed && !reward.empty());
  if (!reward.empty()) Award->SetInfo(reward.front());
  GetPic->SetActive(claimed);
  GetBtn->SetActive(tasks.CanClaim(Index));
  progess->Object().SetActive(!tasks.CanClaim(Index));
  RefreshBtn->SetActive(tasks.CanRefresh() && !claimed);
}

void DailyTasks::GetTaskBtn() {
  TaskManager& tasks = Tasks();
  if (!tasks.CanClaim(Index) || tasks.TaskAward[Index].empty()) return;
  tasks.MarkClaimed(Index);
  RewardPopups::GiveInBox(
      {.itemList = tasks.TaskAward[Index], .outPutType = EnumAll::OutputType::dailyTask, .ShowDouble = true},
      "IDS_COMMON_TASKS_GET");
  GameData::instance()->TaskEvent(tasks.TaskId[Index], Index + 1);
  GameData::instance()->DailyTasksEvent(std::to_string(Index + 1));
  EventSystem::PushDelayEvent(EventNameConfig::EVENT_UPDATE_TASK_PRO);
  EventSystem::PushDelayEvent(EventNameConfig::EVENT_UPDATE_TASK);
}

void DailyTasks::UpdateTask() {
  Get<Animator>()->Play("DailyTask");
  After(0.3, [this] {
    if (Tasks().CanRefresh()) Tasks().UpdateOneTask(Index);
  });
}

// --- Over the map ---

void DailyTasks::ShowAddTaskInfo(int index, int added) {
  Index = index;
  const int now = Tasks().TaskPro[Index];
  AddText->text = fmt::format("+{}", added);
  ShowTask(now - added);
  const int target = Tasks().TaskProMax[Index];
  Start(CountUp(std::min(now - added, target), std::min(now, target)), "CountUp");
}

Steps DailyTasks::CountUp(int from, int to) {
  constexpr int kFrames = 20;
  co_await Seconds(0.7);
  AddText->Object().SetActive(true);
  for (int frame = 1; frame <= kFrames; ++frame) {
    ShowProgress(static_cast<float>(from) + static_cast<float>((to - from) * frame) / kFrames);
    co_await NextFrame();
  }
  if (Tasks().CanClaim(Index)) {
    AddText->Object().SetActive(false);
    GetPic->SetActive(true);
  }
  co_await Seconds(1.3);
  Object().Parent()->Get<Animator>()->Play("DailyTaskHide");
}

// --- Its parts ---

namespace {

constexpr engine::Vec2 kRight{306, 0};
constexpr ui::Place kBar{.at = {-20, -40}, .size = {440, 54}};

SceneObject& LetPopUp(const Component& part) {
  static const engine::ClipTable clips = {{.name = "Show", .motion = {Motion::ScaleIn()}}};
  part.Object().Add<Animator>().Use(clips, "Show");
  return Hidden(part);
}

DailyTasks& AddNote(const ui::Parent& parent, std::string_view name, engine::Vec2 at) {
  engine::Image& paper = AddPicture(parent, name, {.at = at, .size = {820, 196}}, "tasks/note");
  DailyTasks& note = paper.Object().Add<DailyTasks>();
  note.Icon = AddPicture(paper, "Icon", {.at = {-322, 0}, .size = {112, 112}}, "ui/calendar");
  note.Info = AddLabel(paper, "Info", {.at = {-6, 40}, .size = {470, 76}}, "", {.size = 38});
  note.Info->color = engine::Color::Rgb(0x4a260e);
  note.Info->wraps = true;
  note.progess = ui::AddSlider(paper, "Bar", kBar);
  note.progessTxt = AddFigure(*note.progess, "Count", ui::Filling(4), 34);
  note.GetPic = LetPopUp(AddPicture(paper, "GetPic", {.at = kRight, .size = {120, 120}}, "ui/check"));
  return note;
}

}  // namespace

DailyTasks& AddTaskNote(const ui::Parent& board, int index, engine::Vec2 at) {
  static const engine::ClipTable clips = {{.name = "DailyTask", .length = 0.6, .motion = {Motion::Rock(4)}}};
  DailyTasks& note = AddNote(board, fmt::format("Task{}", index + 1), at);
  note.Index = index;
  note.Object().Add<Animator>().Use(clips);
  note.Award = AddRewardCell(note, kRight, 136);
  auto& claim = AddLabelledButton<AnimatedButton>(
      note, fmt::format("GetBtn{}", index + 1), {.at = {-20, -46}, .size = {380, 88}},
      {.text = "IDS_TASKS_CLAIM", .style = {.size = 42, .outlineWidth = 5}});
  claim.onClick.Add(&note, &DailyTasks::GetTaskBtn);
  note.GetBtn = Hidden(claim);
  engine::Button& other =
      ui::AddButton(note, "RefreshBtn", {.at = {-384, 62}, .size = {72, 72}}, {.sprite = "ui/shuffle"});
  other.onClick.Add(&note, &DailyTasks::UpdateTask);
  note.RefreshBtn = Hidden(other);
  return note;
}

void BuildTaskNotice(SceneObject& object) {
  static const engine::ClipTable clips = {
      {.name = "DailyTaskShow", .motion = {Motion::SlideIn({-1000, 0}), Motion::FadeIn()}},
      {.name = "DailyTaskHide",
       .length = 0.2,
       .motion = {Motion::SlideOut({1000, 0}), Motion::FadeOut()},
       .end = engine::AtEnd::Destroy}};
  engine::UiRect::Ensure(object);
  object.Add<Animator>().Use(clips);
  DailyTasks& note = AddNote(object, "Note", {});
  note.Object().SetLocalScale(0.64f);
  note.AddText = AddFigure(note, "AddText", {.at = kRight, .size = {160, 90}}, 64);
  LetPopUp(*note.AddText);
}
