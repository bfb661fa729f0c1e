#pragma once

#include "engine/Engine.h"

// The row of one daily task.
class DailyTasks : public Component {
 public:
  void ShowAddTaskInfo(int index);  // with what the last level has added
};
