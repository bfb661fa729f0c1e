#pragma once

#include <span>
#include <string>
#include <string_view>

class GameData;

// A value of the player that is kept in the store and in the cloud copy. The same key names it in both.
struct SavedField {
  std::string_view key;
  int GameData::*number = nullptr;        // it is either a number
  std::string GameData::*text = nullptr;  // or a text
  int first = 0;                          // a new player's
  bool keepsLarger = false;               // an old save or the cloud copy never lowers it
  bool storeOnly = false;                 // and never touches this one
};

// In the order in which records of the save hold them.
std::span<const SavedField> SavedFields();

// Sets a saved value and stores it. A save of a newer game is left as it is.
void Save(int GameData::*field, int value);
void Save(std::string GameData::*field, std::string_view value);
