#include "state/save/GameData.h"

int GameDataDrops::GetCollectItemNumByType(int) { return 0; }
void GameDataDrops::addCollectItenNum(int, int) {}
bool GameDataDrops::updateDropItemNum(int, int, int, bool) { return false; }
void GameDataDrops::AddTasksWithQuit() {}
