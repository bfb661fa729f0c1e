#pragma once

#include <string_view>

class Diary;
struct Target;

// How the player feels in one sitting.
struct Mood {
  bool careless = false;   // moves anyhow and gives up: this is how lives run out
  bool generous = false;   // says yes to the shop
  bool impatient = false;  // does something else while the map still celebrates a win
  float curiosity = 1;
};

// How much the player would like to tap something; 0: never. A button that no rule names is tapped out of
// curiosity, so a new window needs none.
float Appeal(const Target& target, const Mood& mood, const Diary& diary);

bool IsStuckAtLevel(const Diary& diary);  // and ready to pay for it
