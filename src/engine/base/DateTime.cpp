#include "engine/base/DateTime.h"

#include <fmt/format.h>

#include <algorithm>
#include <chrono>
#include <cmath>

#include "engine/base/Text.h"

namespace engine {
namespace {

constexpr std::int64_t kSecond = 10'000'000;
constexpr std::int64_t kDay = 86400 * kSecond;
constexpr std::int64_t kDaysBeforeUnix = 719162;  // from 0001-01-01 to 1970-01-01
constexpr std::int64_t kLastTick = 3652059 * kDay - 1;

std::chrono::year_month_day CalendarOf(std::int64_t ticks) {
  return std::chrono::sys_days(std::chrono::days(ticks / kDay - kDaysBeforeUnix));
}

struct Parts {
  int year = 0, month = 0, day = 0, hour = 0, minute = 0, second = 0;
};

std::optional<DateTime> Checked(const Parts& p) {
  const std::chrono::year_month_day date{std::chrono::year(p.year),
                                         std::chrono::month(static_cast<unsigned>(p.month)),
                                         std::chrono::day(static_cast<unsigned>(p.day))};
  const bool rightTime =
      p.hour >= 0 && p.hour < 24 && p.minute >= 0 && p.minute < 60 && p.second >= 0 && p.second < 60;
  if (p.year < 1 || p.year > 9999 || p.month < 1 || p.day < 1 || !date.ok() || !rightTime) return {};
  return DateTime(p.year, p.month, p.day, p.hour, p.minute, p.second);
}

// The pieces of a date text between blanks, commas and a 'T' that parts date and time.
std::vector<std::string> Words(std::string_view text) {
  std::string plain(text);
  for (std::size_t i = 0; i < plain.size(); ++i) {
    const bool parting =
        plain[i] == 'T' && i > 0 && i + 1 < plain.size() && plain[i - 1] >= '0' && plain[i - 1] <= '9';
    if (plain[i] == ',' || parting) plain[i] = ' ';
  }
  std::vector<std::string> words = Split(plain, ' ');
  std::erase_if(words, [](const std::string& word) { return Trim(word).empty(); });
  return words;
}

// Small whole numbers only; -1 for all else.
int Digits(std::string_view text) {
  const bool digits = !text.empty() && text.size() <= 4 && text.find_first_not_of("0123456789") == text.npos;
  return digits ? ToInt(text) : -1;
}

bool ReadDate(std::string_view text, Parts& parts) {
  std::string plain(text);
  std::replace(plain.begin(), plain.end(), '/', '-');
  const std::vector<std::string> numbers = Split(plain, '-');
  if (numbers.size() != 3) return false;
  const bool yearFirst = numbers[0].size() == 4;
  if (!yearFirst && numbers[2].size() != 4) return false;
  parts.year = Digits(numbers[yearFirst ? 0 : 2]);
  parts.month = Digits(numbers[yearFirst ? 1 : 0]);
  parts.day = Digits(numbers[yearFirst ? 2 : 1]);
  return true;
}

// "18:30" or "18:30:05"; a fraction of a second is read and dropped.
bool ReadTime(std::string_view text, Parts& parts) {
  const std::vector<std::string> numbers = Split(text.substr(0, text.find('.')), ':');
  if (numbers.size() < 2 || numbers.size() > 3) return false;
  parts.hour = Digits(numbers[0]);
  parts.minute = Digits(numbers[1]);
  parts.second = numbers.size() == 3 ? Digits(numbers[2]) : 0;
  return true;
}

bool ReadHalfOfDay(std::string_view text, Parts& parts) {
  const bool afternoon = text == "PM" || text == "pm";
  if ((!afternoon && text != "AM" && text != "am") || parts.hour < 1 || parts.hour > 12) return false;
  parts.hour = parts.hour % 12 + (afternoon ? 12 : 0);
  return true;
}

}  // namespace

TimeSpan TimeSpan::Seconds(double seconds) {
  constexpr double kLongest = 9e11;  // more than all years of the calendar, and still a whole number of ticks
  if (std::isnan(seconds)) return {};
  return {static_cast<std::int64_t>(std::llround(std::clamp(seconds, -kLongest, kLongest) * 1e7))};
}

DateTime::DateTime(int year, int month, int day, int hour, int minute, int second) {
  const std::chrono::sys_days date = std::chrono::year(std::clamp(year, 1, 9999)) /
                                     std::chrono::month(static_cast<unsigned>(std::clamp(month, 1, 12))) / 1;
  const std::int64_t days = date.time_since_epoch().count() + kDaysBeforeUnix + day - 1;
  const std::int64_t seconds = hour * std::int64_t{3600} + minute * std::int64_t{60} + second;
  *this = FromTicks(days * kDay + seconds * kSecond);
}

DateTime DateTime::FromTicks(std::int64_t ticks) {
  DateTime moment;
  moment._ticks = std::clamp<std::int64_t>(ticks, 0, kLastTick);
  return moment;
}

DateTime DateTime::FromUnixMilliseconds(std::int64_t milliseconds) {
  constexpr std::int64_t kFarthest = std::int64_t{400'000'000'000'000};  // some 12,000 years
  return FromTicks(kDaysBeforeUnix * kDay + std::clamp(milliseconds, -kFarthest, kFarthest) * 10'000);
}

std::optional<DateTime> DateTime::Parse(std::string_view text) {
  const std::vector<std::string> words = Words(Trim(text));
  Parts parts;
  if (words.empty() || words.size() > 3 || !ReadDate(words[0], parts)) return {};
  if (words.size() > 1 && !ReadTime(words[1], parts)) return {};
  if (words.size() > 2 && !ReadHalfOfDay(words[2], parts)) return {};
  return Checked(parts);
}

std::int64_t DateTime::UnixMilliseconds() const { return (_ticks - kDaysBeforeUnix * kDay) / 10'000; }

int DateTime::Year() const { return static_cast<int>(CalendarOf(_ticks).year()); }
int DateTime::Month() const { return static_cast<int>(static_cast<unsigned>(CalendarOf(_ticks).month())); }
int DateTime::Day() const { return static_cast<int>(static_cast<unsigned>(CalendarOf(_ticks).day())); }
int DateTime::Hour() const { return static_cast<int>(_ticks % kDay / (3600 * kSecond)); }
int DateTime::Minute() const { return static_cast<int>(_ticks / (60 * kSecond) % 60); }
int DateTime::Second() const { return static_cast<int>(_ticks / kSecond % 60); }
Weekday DateTime::DayOfWeek() const { return static_cast<Weekday>((_ticks / kDay + 1) % 7); }
DateTime DateTime::Date() const { return FromTicks(_ticks / kDay * kDay); }

int DateTime::IsoWeek() const {
  const std::int64_t day = _ticks / kDay;
  const std::int64_t thursday = day - day % 7 + 3;  // it lies in the year that the week belongs to
  const std::int64_t newYear = DateTime(DateTime::FromTicks(thursday * kDay).Year(), 1, 1)._ticks / kDay;
  return static_cast<int>((thursday - newYear) / 7) + 1;
}

DateTime DateTime::operator+(TimeSpan span) const {
  return FromTicks(_ticks + std::clamp(span.ticks, -kLastTick, kLastTick));
}

DateTime DateTime::operator-(TimeSpan span) const {
  return FromTicks(_ticks - std::clamp(span.ticks, -kLastTick, kLastTick));
}

std::string DateTime::Text(std::string_view form) const {
  std::string text;
  for (std::size_t i = 0; i < form.size();) {
    const char letter = form[i];
    const std::size_t end = std::min(form.find_first_not_of(letter, i), form.size());
    const int digits = static_cast<int>(end - i);
    const auto write = [&](int number) { text += fmt::format("{:0{}}", number, digits); };
    switch (letter) {
      case 'y':
        write(Year());
        break;
      case 'M':
        write(Month());
        break;
      case 'd':
        write(Day());
        break;
      case 'H':
        write(Hour());
        break;
      case 'm':
        write(Minute());
        break;
      case 's':
        write(Second());
        break;
      default:
        text += form.substr(i, end - i);
    }
    i = end;
  }
  return text;
}

}  // namespace engine
