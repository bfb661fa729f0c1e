#include "events/tasks/TaskManager.h"

#include <fmt/format.h>

#include <algorithm>
#include <utility>

#include "core/tables/JsonLoader.h"
#include "engine/World.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/files/Store.h"
#include "map/road/MapScene.h"
#include "services/adverts/MyAdRotator.h"
#include "state/save/GameData.h"

using engine::store;

namespace {

constexpr std::string_view task_refresh = "task_refresh", task_all_finish = "task_all_finish";
constexpr std::string_view kVideoTask = "13";

std::string Key(std::string_view what, int index) { return fmt::format("task_{}_{}", what, index); }
bool HasVideo() { return MyAdRotator::current && MyAdRotator::current->IsVideoLoaded(); }

// The first ghost trail opens some levels after the tasks.
bool CanBeDone(std::string_view task) {
  const bool isOfTrails = task == "14" || task == "15";
  return !isOfTrails || GameData::instance()->GetHardLevelPro() != "0/0";
}

// 0: the task is not for this slot, or its cell cannot be read.
int TargetOf(const Row& task, int index) { return std::max(0, task[1 + 2 * index].Int()); }

// 0: the table has nothing for this slot. With too few, one comes twice.
int Draw(int index, const std::vector<std::string>& taken) {
  NamedRows offered;
  for (const auto& task : JsonLoader::instance()->TasksDict) {
    if (TargetOf(task.second, index) > 0 && CanBeDone(task.first) &&
        (index > 0 || task.first != kVideoTask || HasVideo()))
      offered.push_back(task);
  }
  NamedRows drawn = GameData::RandomValues(offered, 1, taken);
  if (drawn.empty()) drawn = GameData::RandomValues(offered, 1);
  return drawn.empty() ? 0 : engine::ToInt(drawn.front().first);
}

}  // namespace

// --- The day's tasks ---

void TaskManager::Init() {
  if (!std::exchange(IsInit, false)) return;
  bool usable = true;
  for (int i = 0; i < TaskMaxNum; ++i) {
    TaskId[i] = store().GetInt(Key("id", i));
    TaskPro[i] = std::max(0, store().GetInt(Key("pro", i)));
    TaskGet[i] = store().GetInt(Key("get", i)) != 0;
    LearnTarget(i);
    usable &= TaskId[i] == 0 || TaskProMax[i] > 0;
  }
  TaskAllFinish = store().GetInt(task_all_finish);
  IsRefresh = store().GetInt(task_refresh, 1);
  if (TaskId[0] == 0 || !usable) ResetData();
}

void TaskManager::ResetData() {
  IsInit = false;
  std::vector<std::string> taken;
  for (int i = 0; i < TaskMaxNum; ++i) {
    SetTask(i, Draw(i, taken));
    taken.push_back(std::to_string(TaskId[i]));
    store().SetInt(Key("get", i), TaskGet[i] = 0);
  }
  GameData::instance()->TasksNumList = {};
  store().SetInt(task_all_finish, TaskAllFinish = 0);
  ShowNew();
}

void TaskManager::ShowNew() {
  if (!MapScene::instance) return;
  IsResetData = true;
  MapScene::instance->TasksRed->SetActive(true);
  MapScene::instance->TaskAllGiftRed();
}

void TaskManager::ReadAgain() {
  IsInit = true;
  Init();
  ShowNew();
}

std::vector<std::string> TaskManager::NameKeys() {
  std::vector<std::string> keys{std::string(task_refresh)};
  for (int i = 0; i < TaskMaxNum; ++i) keys.push_back(Key("id", i));
  return keys;
}

std::vector<std::string> TaskManager::ProgressKeys() {
  std::vector<std::string> keys{std::string(task_all_finish)};
  for (int i = 0; i < TaskMaxNum; ++i) {
    for (const std::string_view what : {"pro", "get"}) keys.push_back(Key(what, i));
  }
  return keys;
}

void TaskManager::UpdateOneTask(int index) {
  std::vector<std::string> taken;
  for (const int id : TaskId) taken.push_back(std::to_string(id));
  if (!HasVideo()) taken.emplace_back(kVideoTask);
  const int id = Draw(index, taken);
  if (std::ranges::count(taken, std::to_string(id)) > 0) return;
  SetTask(index, id);
  DoItNow();
}

void TaskManager::DoItNow(const MyEventArgs& args) {
  OnCompleteHandler.Call("TaskManager", "OnCompleteHandler", args);
}

void TaskManager::SetTask(int index, int id) {
  engine::Log::Info("Task {} of the day: {}", index + 1, GameData::TaskIdToName(id));
  store().SetInt(Key("id", index), TaskId[index] = id);
  store().SetInt(Key("pro", index), TaskPro[index] = TaskAddNum[index] = 0);
  store().SetInt(task_refresh, IsRefresh = 1);
  LearnTarget(index);
}

void TaskManager::LearnTarget(int index) {
  const Row* task = GameData::instance()->GetTaskInfo(std::to_string(TaskId[index]));
  TaskProMax[index] = task ? TargetOf(*task, index) : 0;
  TaskAward[index] = task ? (*task)[2 + 2 * index].Text() : "";
}

// --- Progress and claims ---

// A level can end the game before any map has read the slots.
void TaskManager::UpdateTask(int id, int addNum, bool) {
  Init();
  for (int i = 0; i < TaskMaxNum; ++i) {
    if (TaskId[i] != id) continue;
    store().SetInt(Key("pro", i), TaskPro[i] += addNum);
    store().Flush();
    TaskAddNum[i] += addNum;
  }
}

bool TaskManager::CanClaim(int index) const {
  return TaskGet[index] == 0 && TaskProMax[index] > 0 && TaskPro[index] >= TaskProMax[index];
}

void TaskManager::MarkClaimed(int index) { store().SetInt(Key("get", index), TaskGet[index] = 1); }

int TaskManager::GetTaskRed() const {
  int finished = 0;
  for (int i = 0; i < TaskMaxNum; ++i) finished += CanClaim(i);
  return finished;
}

int TaskManager::Claimed() const { return static_cast<int>(std::ranges::count(TaskGet, 1)); }

void TaskManager::TaskAllFinishGift() { store().SetInt(task_all_finish, TaskAllFinish = 1); }
