#pragma once

#include <string_view>

// Whose is what the store holds. All of it belongs to the account that plays, unless the table in
// Belongings.cpp leaves it with the device: so a new value of the player needs no entry there.
class Belongings {
 public:
  static bool StaysWithDevice(std::string_view key);

  // One account leaves the device, and all that it has goes into a drawer there. The other finds its own
  // drawer as it was, or begins as a new player. Nothing of the first is left in the store or in memory.
  // False, if the disk takes no drawer: then nothing has changed.
  static bool ChangeHands(std::string_view from, std::string_view to);

  static void BeginDay();  // what each account has of its own every day
};
