#pragma once

#include <string>
#include <string_view>

namespace engine {
class Json;
}

// The copy of the save that a logged-in player has in the cloud. Part of GameData.
class GameDataCloudCopy {
 public:
  std::string UserId;  // empty: nobody is logged in, and nothing is written
  std::string UserName;

  void SaveGameDataToCloud(std::string_view key, int value);
  void SaveGameDataToCloud(std::string_view key, std::string_view value);
  // Adds what the player has to a record; the results of levels too, unless they travel packed.
  void SetBasicParameters(engine::Json& save, bool forCloud) const;
  std::string GameInfoDataString();  // the whole save, packed into one text
};
