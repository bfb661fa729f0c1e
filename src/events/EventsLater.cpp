#include "events/fishing/GeocachingData.h"
#include "events/snail/SnailRacingData.h"
#include "events/tasks/TaskManager.h"
#include "events/volcano/VolcanoData.h"

void TaskManager::ResetData() {}
void TaskManager::UpdateTask(int, int, bool) {}

void GeocachingData::Init() {}
void GeocachingData::Load() {}
void GeocachingData::Reset() {}
int GeocachingData::GetCount() const { return 0; }
int GeocachingData::LevelNum() const { return 0; }

void SnailRacingData::Add_BalloonCount(int) {}
void SnailRacingData::Add_curFloorProgress(int) {}
void SnailRacingData::ClearData() {}

void VolcanoData::Init() {}
void VolcanoData::SetISPlayEnd(bool) {}
void VolcanoData::SetPassLevel() {}
void VolcanoData::SetLose() {}
