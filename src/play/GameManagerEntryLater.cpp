#include "play/GameManager.h"

void GameManager::GetFireData() {}
void GameManager::CheckPrivocyPolicy() {}
Steps GameManager::Spawn(bool, bool) { co_return; }
Steps GameManager::FistGoIn() { co_return; }
