#include "state/save/GameData.h"

void GameDataCloudCopy::SaveGameDataToCloud(std::string_view, int) {}
void GameDataCloudCopy::SaveGameDataToCloud(std::string_view, std::string_view) {}
std::string GameDataCloudCopy::GameInfoDataString() { return {}; }
