#pragma once

#include <array>
#include <string>
#include <vector>

#include "core/Singleton.h"
#include "engine/base/Listeners.h"

// What the listeners of `TaskManager::OnCompleteHandler` are told.
struct MyEventArgs {
  int id = 0;
  std::string message;
};

// The day's five tasks and how far the player is with them. Later slots ask for more and give more.
class TaskManager : public Singleton<TaskManager> {
 public:
  static constexpr int TaskMaxNum = 5;
  static constexpr int kClaimsForGift = 3;
  template <class T>
  using Slots = std::array<T, TaskMaxNum>;

  Slots<int> TaskId{};
  Slots<int> TaskPro{};     // it goes on past the target
  Slots<int> TaskProMax{};  // the target
  Slots<std::string> TaskAward;
  Slots<int> TaskAddNum{};                                  // what the map has still to show
  Slots<int> TaskGet{};                                     // 1: its reward was taken
  int TaskAllFinish = 0;                                    // 1: the day's gift was taken
  bool IsResetData = false;                                 // there are new ones that the player hasn't seen
  engine::Listeners<const MyEventArgs&> OnCompleteHandler;  // a slot has got another task

  void Init();                                 // reads the day's, once
  void ResetData();                            // a new day draws new tasks
  void ReadAgain();                            // the store has others
  static std::vector<std::string> NameKeys();  // in the store: which they are
  static std::vector<std::string> ProgressKeys();
  void UpdateTask(int id, int addNum, bool showPro);

  bool CanClaim(int index) const;
  void MarkClaimed(int index);
  int GetTaskRed() const;  // finished and not taken
  int Claimed() const;
  bool getTaskAllFinishGift() const { return TaskAllFinish == 0 && Claimed() >= kClaimsForGift; }
  void TaskAllFinishGift();

  // Swapping one task for another. Nothing hands out the right to it yet.
  bool CanRefresh() const { return IsRefresh == 0; }
  void UpdateOneTask(int index);
  void DoItNow(const MyEventArgs& args = {520, "a slot has another task"});

 private:
  void ShowNew();
  void SetTask(int index, int id);
  void LearnTarget(int index);

  std::array<int, 13> TaskTarget{};
  int IsRefresh = 1;
  bool IsInit = true;  // nothing is read or drawn yet

 public:
  // --- Neither the game nor a tool calls these ---
  void SetRefresh(int num) { IsRefresh = num; }
  // Counters for whoever wants to count towards a task. They are not stored.
  void SetTaskTarget(std::size_t index, int num) { TaskTarget.at(index) = num; }
  void AddTaskTarget(std::size_t index, int num) { TaskTarget.at(index) += num; }
  int GetTaskTarget(std::size_t index) const { return TaskTarget.at(index); }
  void CleanTaskTarget() { TaskTarget = {}; }
};
