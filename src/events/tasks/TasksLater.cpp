#include "events/tasks/DailyTasks.h"
#include "events/tasks/TaskManager.h"

void TaskManager::ResetData() {}
void TaskManager::UpdateTask(int, int, bool) {}
void TaskManager::Init() {}
bool TaskManager::getTaskAllFinishGift() const { return false; }
int TaskManager::GetTaskRed() const { return 0; }

void DailyTasks::ShowAddTaskInfo(int) {}
