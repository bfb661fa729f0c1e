#include "play/GameManager.h"

int GameManager::DropperUpdate(DropperLocation&) { return 0; }
bool GameManager::CheckIsInDropMax(int, int) { return false; }
