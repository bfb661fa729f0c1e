#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/base/DateTime.h"

// A moment in the store, such as the one at which a gift was taken. All that rests, waits or runs for a while
// is measured from one, here and nowhere else: `TimeStamp("LAST_GIFT").Left(600)`. So a change of the clock,
// of the time zone or of summer time never makes it longer than it is; and what is over is not written down
// as over, or a clock that is ahead for a moment would take what was bought.
class TimeStamp {
 public:
  // `ahead`: the store has the end, which lies so many seconds after the moment that counts.
  explicit TimeStamp(std::string_view key, double ahead = 0) : _key(key), _ahead(ahead) {}

  void SetNow() const;
  void Clear() const;

  std::optional<double> SecondsAgo() const;  // 0 or more; none for what is no moment
  double Left(double seconds) const;         // of a time that began then: 0 for what is no moment
  bool IsToCome() const;                     // the clock was ahead then, or it is behind now
  bool IsWithin(double seconds) const;       // neither to come, nor longer ago

  // The same for a text that somebody keeps. One that lies in the future was written while the clock was
  // wrong: it counts from now on, and the text says so afterwards.
  static std::string Now();
  static std::optional<double> SecondsSince(std::string& text, double ahead = 0);
  // In the device's time. Old saves have local texts and ticks.
  static std::optional<engine::DateTime> Local(std::string_view text);

 private:
  std::string _key;
  double _ahead;
};
