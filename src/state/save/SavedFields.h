#pragma once

#include <span>
#include <string>
#include <string_view>

namespace engine {
class Json;
}
class GameData;

// A value of the player that is kept in the store and in the cloud copy. The same key names it in both.
struct SavedField {
  std::string_view key;
  int GameData::* number = nullptr;        // it is either a number
  std::string GameData::* text = nullptr;  // or a text
  int first = 0;                           // a new player's
  int least = -1'000'000'000;              // what lies outside can only come from a damaged save
  int most = 1'000'000'000;
  bool keepsLarger = false;  // an old save or the cloud copy never lowers it
  bool storeOnly = false;    // and never touches this one
  bool asNumber = false;     // in the cloud copy, where the others are texts
};

// In the order in which records of the save hold them.
std::span<const SavedField> SavedFields();

void ReadFromStore(const SavedField& field);
// From a record of the save. A value that is none is left out and logged.
void ReadFrom(const engine::Json& save, const SavedField& field);
void WriteToStore(const SavedField& field);

// False for the save of a newer game, which is left as it is.
bool MayWriteSave();

// Sets a saved value and stores it.
void Save(int GameData::* field, int value);
void Save(std::string GameData::* field, std::string_view value);
