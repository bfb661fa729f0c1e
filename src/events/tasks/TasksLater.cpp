#include "events/tasks/TaskManager.h"

void TaskManager::ResetData() {}
void TaskManager::UpdateTask(int, int, bool) {}
