#pragma once

#include <array>

#include "core/Singleton.h"

// The day's tasks and how far the player is with them.
class TaskManager : public Singleton<TaskManager> {
 public:
  static constexpr int TaskMaxNum = 5;
  std::array<int, TaskMaxNum> TaskAddNum{};  // what the last level has added to each
  std::array<int, TaskMaxNum> TaskGet{};     // 1: its reward was taken
  bool IsResetData = false;                  // there are new ones that the player hasn't seen

  void Init();                        // once
  bool getTaskAllFinishGift() const;  // the gift for the whole day waits
  int GetTaskRed() const;             // finished and not taken
  void ResetData();                   // a new day draws new tasks
  void UpdateTask(int id, int addNum, bool showPro);
};
