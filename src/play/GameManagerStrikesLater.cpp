#include "play/GameManager.h"
#include "play/Strike.h"

void GameManager::aaa(const Ref<SceneObject>&, bool, bool) {}
void GameManager::BirdYellowHit(const Ref<SceneObject>&, bool, bool, std::string_view) {}
void GameManager::GetRocketRandom2(Strike) {}
void GameManager::ShowShootingEffect3(Strike) {}
void GameManager::StrongHit(int, int, bool) {}
void GameManager::StrongHit_BirdYellow(int, int, bool) {}
void GameManager::StrongHit_BirdYellowCheck() {}
Steps GameManager::StrongHit_BirdYellowCheckSteps() { co_return; }
void GameManager::DisappearWait(const Ref<SceneObject>&) {}
Steps GameManager::DisappearWaitSteps(Ref<SceneObject>) { co_return; }
void GameManager::ButterflyBuffCollect(int, int, float) {}
Steps GameManager::ButterflyBuffCollectSteps(int, int, float) { co_return; }
