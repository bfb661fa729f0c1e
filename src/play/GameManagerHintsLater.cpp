#include "play/GameManager.h"

Steps GameManager::ShowHint() { co_return; }
void GameManager::ShowHintIn() {}
Steps GameManager::ShowHintWait() { co_return; }
