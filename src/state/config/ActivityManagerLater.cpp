#include "state/Service.h"
#include "state/config/ActivityManager.h"

Ref<ActivityManager> ActivityManager::instance() {
  return current ? Ref<ActivityManager>(current) : MakeService<ActivityManager>("Logic/Base/ActivityManager");
}

void ActivityManager::Init() {}
int ActivityManager::GetActivityTime(int) const { return 0; }
void ActivityManager::CheckResetData() {}
void ActivityManager::AddActivity(int) {}
void ActivityManager::DragonOrPiratekingUpdate() {}
