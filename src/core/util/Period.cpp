#include "core/util/Period.h"

#include "engine/World.h"
#include "engine/files/Store.h"

using engine::DateTime;
using engine::store;

std::string Bygone::Of(std::string_view key) { return "bygone_" + std::string(key); }

void Bygone::Keep() const {
  for (const std::string& key : _keys) store().Copy(key, Of(key));
}

void Bygone::Return() const {
  constexpr std::string_view kAside = "bygone";
  for (const std::string& key : _keys) {
    store().Copy(key, kAside);
    store().Copy(Of(key), key);
    store().Copy(kAside, Of(key));
  }
  store().Delete(kAside);
  store().Flush();
}

Period::Period(std::string_view key, Length length, std::vector<std::string> progress)
    : _key(key), _length(length), _progress(std::move(progress)) {}

DateTime Period::StartOf(DateTime moment) const {
  const int sinceMonday = (static_cast<int>(moment.DayOfWeek()) + 6) % 7;
  return moment.Date().AddDays(_length == Length::Week ? -sinceMonday : 0);
}

std::optional<DateTime> Period::Stored(std::string_view key) const {
  const std::optional<DateTime> moment = DateTime::Parse(store().GetText(key));
  return moment ? std::optional(StartOf(*moment)) : std::nullopt;
}

void Period::Note(DateTime start) const {
  store().SetText(_key, start.Text("yyyy-MM-dd"));
  store().Flush();
}

DateTime Period::Current(DateTime now) const {
  constexpr double kWidestFlight = 26;  // hours between the first zone to see a date and the last one
  const DateTime start = StartOf(now);
  const std::optional<DateTime> reached = Stored(_key);
  return reached > start && *reached <= now.AddHours(kWidestFlight) ? *reached : start;
}

bool Period::TurnBack(DateTime now, bool hasProgress) const {
  const DateTime start = StartOf(now);
  if (hasProgress || !(Stored(_key) > start) || Stored(Bygone::Of(_key)) != start) return false;
  _progress.Return();
  store().Delete(Bygone::Of(_key));
  Note(start);
  return true;
}

bool Period::Turn(DateTime now) const {
  const DateTime start = Current(now);
  const std::optional<DateTime> last = Stored(_key);
  if (last == start) return false;
  Note(start);
  const std::string left = "left_" + _key;
  if (last > start) {  // the clock was far ahead, or it is far behind
    store().SetText(left, last->Text("yyyy-MM-dd"));
    return false;
  }
  const bool goesOn = Stored(left) == start;
  store().Delete(left);
  if (goesOn) return false;
  if (last) {
    store().SetText(Bygone::Of(_key), last->Text("yyyy-MM-dd"));
    _progress.Keep();
  }
  return true;
}
