/*
 * Remembers in the store which day or week was reached and decides, when the clock shows another,
 * whether progress is emptied, left alone or swapped back. Turn takes the start from Current,
 * compares it with the stored one, has Bygone keep or exchange the progress, and records the new
 * start through Note. Everything they share lies in the store, so the order of the writes in Turn
 * matters.
 */
#include "core/util/Period.h"

#include <algorithm>

#include "core/util/TimeStamp.h"
#include "engine/World.h"
#include "engine/files/Store.h"

using engine::DateTime;
using engine::store;

namespace {

std::vector<std::string> With(std::string_view key, std::vector<std::string> keys) {
  keys.emplace_back(key);
  return keys;
}

bool IsAboveZero(const std::string& key) { return store().GetInt(key) > 0; }

}  // namespace

Bygone::Bygone(std::vector<std::string> names, std::vector<std::string> progress)
    : _names(std::move(names)), _progress(std::move(progress)) {}

std::string Bygone::Of(std::string_view key) { return "bygone_" + std::string(key); }

bool Bygone::IsBegun() const { return std::ranges::any_of(_progress, IsAboveZero); }
bool Bygone::HasProgress() const { return std::ranges::any_of(_progress, IsAboveZero, Of); }

void Bygone::Keep() const {
  if (HasProgress() && !IsBegun()) return;
  for (const auto* keys : {&_names, &_progress}) {
    for (const std::string& key : *keys) store().Copy(key, Of(key));
  }
}

void Bygone::Return() const {
  constexpr std::string_view kAside = "bygone";
  for (const auto* keys : {&_names, &_progress}) {
    for (const std::string& key : *keys) {
      // Swaps through a spare key, so a second Return would exchange the two again.
      store().Copy(key, kAside);
      store().Copy(Of(key), key);
      store().Copy(kAside, Of(key));
    }
  }
  store().Delete(kAside);
  store().Flush();
}

Period::Period(std::string_view key, Length length, std::vector<std::string> progress,
               std::vector<std::string> names)
    : _key(key),
      _reached("reached_" + _key),
      _left("left_" + _key),
      _length(length),
      _bygone(With(key, std::move(names)), std::move(progress)) {}

DateTime Period::StartOf(DateTime moment) const {
  // Days back to Monday: Monday (1) gives 0, Wednesday (3) gives 2 and Sunday (0) gives 6.
  const int sinceMonday = (static_cast<int>(moment.DayOfWeek()) + 6) % 7;
  return moment.Date().AddDays(_length == Length::Week ? -sinceMonday : 0);
}

std::optional<DateTime> Period::Stored(std::string_view key) const {
  const std::optional<DateTime> moment = DateTime::Parse(store().GetText(key));
  return moment ? std::optional(StartOf(*moment)) : std::nullopt;
}

void Period::Note(DateTime start) const {
  store().SetText(_key, start.Text("yyyy-MM-dd"));
  store().Delete(_left);
  TimeStamp(_reached).SetNow();
}

// On a flight the date goes back, and the time in UTC goes on.
DateTime Period::Current(DateTime now) const {
  constexpr double kWidestFlight = 26;  // hours between the first zone to see a date and the last one
  const DateTime start = StartOf(now);
  const std::optional<DateTime> reached = Stored(_key);
  // An empty `reached` compares below any date, so nothing stored means no flight. With the 12th
  // stored and the clock at 20:00 on the 11th, 26 hours more reach 22:00 on the 12th, and a daily
  // period stays on the 12th.
  const bool hasFlown =
      reached > start && *reached <= now.AddHours(kWidestFlight) && !TimeStamp(_reached).IsToCome();
  return hasFlown ? *reached : start;
}

Period::Turned Period::Turn(DateTime now) const {
  const DateTime start = Current(now);
  const std::optional<DateTime> last = Stored(_key);
  if (last == start) return Turned::No;

  // Progress goes by the period in which it began, also while the clock is behind.
  const std::string own = store().GetText(store().Has(_left) ? _left : _key);
  const bool goesOn = Stored(_left) == start;
  // Must come before Bygone copies or swaps _key, so that the progress is filed under the period
  // in which it began.
  store().SetText(_key, own);
  if (!goesOn && Stored(Bygone::Of(_key)) == start && _bygone.HasProgress()) {
    _bygone.Return();
    Note(start);
    return Turned::Back;
  }
  if (last && !goesOn && last < start) _bygone.Keep();
  Note(start);
  if (goesOn) return Turned::No;
  if (!(last > start)) return Turned::New;
  // Comes after Note, which deletes _left. If progress of the 12th meets a clock put back to the
  // 9th, _key becomes the 9th and _left the 12th; at the 12th again goesOn holds, and nothing is
  // emptied.
  if (_bygone.IsBegun()) store().SetText(_left, own);  // or its beginning is still to come
  return Turned::No;
}
