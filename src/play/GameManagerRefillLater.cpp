#include "play/GameManager.h"

void GameManager::DropJewels() {}
int GameManager::DropperUpdate(DropperLocation&) { return 0; }
bool GameManager::CheckIsInDropMax(int, int) { return false; }
void GameManager::DecayUpdate(const Ref<Jewel>&) const {}
bool GameManager::DropLocationsCanDrop() const { return false; }
bool GameManager::IsDropperExists(int, int) const { return false; }
bool GameManager::IsRopeExists(int, int, bool) const { return false; }
