#include "state/save/GameData.h"

bool GameDataActivities::IsActivityOpen(std::string_view) { return false; }
bool GameDataActivities::ActivityIsOpen(int, bool) { return false; }
void GameDataActivities::CleanActTime(std::string_view) {}
int GameDataActivities::GetOpenLevel(int) const { return -1; }
std::string GameDataActivities::ChangeTimeToString(int) const { return {}; }
