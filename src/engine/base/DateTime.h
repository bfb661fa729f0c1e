#pragma once

#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// A length of time, kept in ticks of 100 ns.
struct TimeSpan {
  std::int64_t ticks = 0;

  static TimeSpan Days(double days) { return Seconds(days * 86400); }
  static TimeSpan Hours(double hours) { return Seconds(hours * 3600); }
  static TimeSpan Minutes(double minutes) { return Seconds(minutes * 60); }
  static TimeSpan Seconds(double seconds);

  double TotalDays() const { return TotalSeconds() / 86400; }
  double TotalSeconds() const { return static_cast<double>(ticks) / 1e7; }

  TimeSpan operator-() const { return {-ticks}; }
  TimeSpan operator+(TimeSpan o) const { return {ticks + o.ticks}; }
  TimeSpan operator-(TimeSpan o) const { return {ticks - o.ticks}; }
  auto operator<=>(const TimeSpan&) const = default;
};

enum class Weekday { Sunday, Monday, Tuesday, Wednesday, Thursday, Friday, Saturday };

// A day and a time of day between the years 1 and 9999. Whether it is meant as local time or as UTC is up to
// who holds it. Moments outside these years become the first or the last one.
class DateTime {
 public:
  DateTime() = default;  // the first moment of year 1
  DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0);

  static DateTime FromTicks(std::int64_t ticks);  // ticks of 100 ns since year 1
  static DateTime FromUnixMilliseconds(std::int64_t milliseconds);

  // Reads "2026-12-24 18:30:05", "2026/12/24", "12/24/2026 6:30:05 PM" and forms in between.
  static std::optional<DateTime> Parse(std::string_view text);

  std::int64_t Ticks() const { return _ticks; }
  std::int64_t UnixMilliseconds() const;

  int Year() const;
  int Month() const;
  int Day() const;
  int Hour() const;
  int Minute() const;
  int Second() const;
  Weekday DayOfWeek() const;
  int IsoWeek() const;    // weeks start on Monday, the first one has four days or more in the year
  DateTime Date() const;  // midnight of the same day
  TimeSpan TimeOfDay() const { return *this - Date(); }

  DateTime AddDays(double days) const { return *this + TimeSpan::Days(days); }
  DateTime AddHours(double hours) const { return *this + TimeSpan::Hours(hours); }
  DateTime AddMinutes(double minutes) const { return *this + TimeSpan::Minutes(minutes); }
  DateTime AddSeconds(double seconds) const { return *this + TimeSpan::Seconds(seconds); }

  DateTime operator+(TimeSpan span) const;
  DateTime operator-(TimeSpan span) const;
  TimeSpan operator-(DateTime earlier) const { return {_ticks - earlier._ticks}; }
  auto operator<=>(const DateTime&) const = default;

  // The form is made of yyyy, MM, dd, HH, mm and ss (M and d without a leading zero); all else is copied.
  std::string Text(std::string_view form = "yyyy-MM-dd HH:mm:ss") const;

 private:
  std::int64_t _ticks = 0;
};

}  // namespace engine
