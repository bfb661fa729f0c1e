#pragma once

#include <array>
#include <cstdint>
#include <map>
#include <string>
#include <string_view>

#include "engine/base/DateTime.h"
#include "engine/base/Random.h"

// So many of each thing that can be counted, by ITEM_ID: the boosters, coins and lives.
using Purse = std::array<long, 11>;

// The part of the diary that is plain numbers.
struct DiaryFigures {
  engine::Random dice;  // all that the player decides
  engine::DateTime now;
  long frames = 0, randomFrames = 0;
  int sittings = 0, kills = 0, faults = 0, lastLives = 0;

  int won = 0;    // the furthest level
  int tries = 0;  // of the next one
  long stars = 0, score = 0;

  bool booksAreOpen = false;
  Purse purse{}, owed{}, given{}, spent{};
  engine::DateTime livesGrowSince, unlimitedUntil;
};

// What the player remembers from one sitting to the next. It is all that outlives a sitting's process, beside
// the game's own data folder.
class Diary : public DiaryFigures {
 public:
  bool verbose = false;

  // Counts a thing under its heading, and gives how often it has been there.
  int Count(std::string_view heading, std::string_view name);
  int CountOf(std::string_view heading, std::string_view name) const;
  std::map<std::string, int> Under(std::string_view heading) const;

  void Tell(std::string_view what) const;  // with the day and the level
  void Whisper(std::string_view what) const;
  void Fault(std::string_view what);

  std::string Write() const;
  void Read(std::string_view text);

 private:
  std::map<std::string, int> _counts;
};
