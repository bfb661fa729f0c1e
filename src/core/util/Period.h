#pragma once

#include <span>
#include <string>
#include <vector>

#include "engine/base/DateTime.h"

// What ends by the clock takes the progress in it away: yesterday's tasks, last week's fish, the points of a
// season. The clock may only have been ahead, so the values under these keys are kept, and come back if it is
// put right.
class Bygone {
 public:
  explicit Bygone(std::vector<std::string> keys) : _keys(std::move(keys)) {}

  void Keep() const;                            // before they are emptied
  void Return() const;                          // in exchange for what is there now
  static std::string Of(std::string_view key);  // where the kept value stands

 private:
  std::vector<std::string> _keys;
};

// A day or a week of the calendar that something belongs to. One that was reached is not left again by a
// flight to the west, or the same midnight would end it twice.
class Period {
 public:
  enum class Length { Day, Week };

  // `key` has the day on which it began, and `progress` what ends with it.
  Period(std::string_view key, Length length, std::vector<std::string> progress = {});

  engine::DateTime Current(engine::DateTime now) const;  // the day on which it began

  // Asked in this order. True: the clock was ahead, and the store has the progress of its true period again.
  // It comes only in place of nothing.
  bool TurnBack(engine::DateTime now, bool hasProgress) const;
  // True: a new one has begun, and the progress is to be emptied.
  bool Turn(engine::DateTime now) const;

 private:
  engine::DateTime StartOf(engine::DateTime moment) const;
  std::optional<engine::DateTime> Stored(std::string_view key) const;
  void Note(engine::DateTime start) const;

  std::string _key;
  Length _length;
  Bygone _progress;
};
