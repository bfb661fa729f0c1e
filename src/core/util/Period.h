#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/DateTime.h"

// What ends by the clock takes the progress in it away: yesterday's tasks, last week's fish, the points of a
// season. The clock may only have been wrong, so the last one is put aside, and comes back when its time is
// now.
class Bygone {
 public:
  // The store has under `names` what it was and when, and under `progress` what was collected in it.
  Bygone(std::vector<std::string> names, std::vector<std::string> progress);

  void Keep() const;         // before they are emptied; none without progress replaces one with it
  void Return() const;       // in exchange for what is there now
  bool IsBegun() const;      // what is there now has progress
  bool HasProgress() const;  // what is kept has some
  static std::string Of(std::string_view key);  // where the kept value stands

 private:
  std::vector<std::string> _names, _progress;
};

// A day or a week of the calendar that something belongs to. One that was reached is not left again by a
// flight to the west, or the same midnight would end it twice.
class Period {
 public:
  enum class Length { Day, Week };
  enum class Turned { No, New, Back };

  // `key` has the day on which it began, and `names` and `progress` what ends with it.
  Period(std::string_view key, Length length, std::vector<std::string> progress = {},
         std::vector<std::string> names = {});

  engine::DateTime Current(engine::DateTime now) const;  // the day on which it began

  // New: another one has begun, and the progress is to be emptied. Back: the clock was wrong, and the store
  // has the progress of the true one again.
  Turned Turn(engine::DateTime now) const;

 private:
  engine::DateTime StartOf(engine::DateTime moment) const;
  std::optional<engine::DateTime> Stored(std::string_view key) const;
  void Note(engine::DateTime start) const;

  std::string _key;
  std::string _reached;  // the moment at which it was, by the clock of then
  std::string _left;     // whose progress it is, while the clock is behind
  Length _length;
  Bygone _bygone;
};
