#pragma once

#include "core/Singleton.h"

// The day's tasks and how far the player is with them.
class TaskManager : public Singleton<TaskManager> {
 public:
  void ResetData();  // a new day draws new tasks
  void UpdateTask(int id, int addNum, bool showPro);
};
