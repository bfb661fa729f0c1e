#pragma once

#include <optional>

#include "engine/base/DateTime.h"

namespace engine {

// The date and time outside the game: for daily gifts and events, never for the rules of the board.
class WallClock {
 public:
  DateTime Utc() const;
  DateTime Local() const { return ToLocal(Utc()); }
  DateTime ToLocal(DateTime utc) const { return utc + Zone(utc); }
  DateTime ToUtc(DateTime local) const;
  TimeSpan Zone() const { return Zone(Utc()); }  // how far local time is ahead of UTC

  // Moves the clock, so that a developer can look at another day.
  void SetOffset(TimeSpan offset) { _offset = offset; }
  TimeSpan Offset() const { return _offset; }

  // For tests: the clock stands at this moment and goes on only by Pass.
  void Fix(DateTime utc, TimeSpan zone = {});
  void Pass(TimeSpan span);

 private:
  TimeSpan Zone(DateTime utc) const;

  TimeSpan _offset;
  std::optional<DateTime> _fixed;
  TimeSpan _fixedZone;
};

}  // namespace engine
