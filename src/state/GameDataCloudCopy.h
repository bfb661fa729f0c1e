#pragma once

#include <string>
#include <string_view>

// The copy of the save that a logged-in player has in the cloud. Part of GameData.
class GameDataCloudCopy {
 public:
  std::string UserId;  // empty: nobody is logged in, and nothing is written
  std::string UserName;

  void SaveGameDataToCloud(std::string_view key, int value);
  void SaveGameDataToCloud(std::string_view key, std::string_view value);
  std::string GameInfoDataString();  // the whole save, packed into one text
};
