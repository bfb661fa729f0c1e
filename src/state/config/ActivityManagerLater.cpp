#include "state/Service.h"
#include "state/config/ActivityManager.h"

Ref<ActivityManager> ActivityManager::instance() {
  return current ? Ref<ActivityManager>(current) : MakeService<ActivityManager>("Logic/Base/ActivityManager");
}

void ActivityManager::Init() {
  if (EndlessTreasureId != 0) return;
  Start(FetchAndCacheNetworkTime(), "FetchAndCacheNetworkTime");
  OpenEndlessTreasure(301);
}

int ActivityManager::GetActivityTime(int) const { return 0; }
void ActivityManager::CheckResetData() {}
void ActivityManager::AddActivity(int) {}
void ActivityManager::DragonOrPiratekingUpdate() {}
