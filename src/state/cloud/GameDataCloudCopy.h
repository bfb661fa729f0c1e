#pragma once

#include <string>
#include <string_view>

namespace engine {
class Json;
}
struct CloudCopy;

// The copy of the save that a logged-in player has in the cloud. Part of GameData.
class GameDataCloudCopy {
 public:
  std::string UserId;  // empty: nobody is logged in, and nothing is written
  std::string UserName;
  bool IsReconciled = false;  // save and copy have been compared: until then no single value is written

  // The copy follows the save value by value (CloudSession). Each of these counts as a change of the
  // player's.
  void SaveGameDataToCloud(std::string_view key, int value);
  void SaveGameDataToCloud(std::string_view key, std::string_view value);
  void SaveGameDataToCloudJson(std::string_view key, const engine::Json& value);

  // Adds what the player has to a record; the results of levels too, unless they travel packed.
  void SetBasicParameters(engine::Json& save, bool forCloud) const;
  std::string GameInfoDataString() const;  // the whole save, packed into one text
  engine::Json PrepareGameData() const;    // the whole copy

  void SaveGameData(const CloudCopy& copy);  // takes it over; results of levels only where they are better
  void RestAll();                            // the save of a new player
  void ResetLocalLevel();
  void RestLocalBase();

  // Texts as they travel. What is no Base64 is an error.
  static std::string Base64(std::string_view text);
  static std::string UnBase64(std::string_view text);

  // --- Neither the game nor a tool calls these ---
  void UpdateGameDataToCloud(std::string_view key, const engine::Json& value);
  static std::string UrlEncode(std::string_view text);  // each byte of its UTF-16: "A" is "%41%0"
  static std::string UTF8String(std::string text);      // what is no UTF-8 in it is replaced
};
