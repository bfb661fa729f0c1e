#pragma once

#include <string>
#include <string_view>

#include "core/bus/Value.h"

// A row of the table of events, with names for its cells.
struct ActivityRow {
  static constexpr int Boss = 501, Fishing = 2001, Volcano = 2002;
  static bool IsSeason(int id) { return id >= 1000 && id <= 1999; }

  // What the countdown runs to.
  enum class Ends { AtDate, AfterRegistration = 2, AfterSeasonOpened = 3, WithWeekdays = 4 };

  explicit ActivityRow(const Row& cells);  // those that are missing count as empty

  int id;
  Ends ends;
  std::string name;   // the key of its title
  std::string start;  // a moment; empty or "0": none
  std::string end;    // likewise, or a length in seconds
  std::string award;
  std::string kind;  // also names its tiers in "ActivityInfo"
  int firstLevel;
  int lastLevel;
  std::string other1, other2;  // fishing: its weekdays, "5|6|7". The boss: after how many wins, and his toll

  bool Is(std::string_view word) const { return kind.find(word) != std::string::npos; }
  bool IsLadder() const { return Is("collect") || Is("register"); }
  int SecondsLeft() const;
  void MarkClaimed() const;  // the player has all that it gives, and its button goes

  // Throws what is wrong with a row that no event could run on.
  static void Check(const Row& cells);
};
