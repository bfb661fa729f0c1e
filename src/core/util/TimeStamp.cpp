#include "core/util/TimeStamp.h"

#include <algorithm>

#include "core/util/TimeUtil.h"
#include "engine/World.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/device/WallClock.h"
#include "engine/files/Store.h"

using engine::DateTime;
using engine::store;

namespace {

constexpr char kUtc = 'Z', kAnd = '|';

constexpr double kSlack = 2;  // a clock that is kept right steps back a little now and then

std::string Write(DateTime utc) { return utc.Text(TimeUtil::Form) + kUtc; }

std::optional<DateTime> ReadTicks(std::string_view text) {
  const std::int64_t ticks = engine::ToLong(text);
  const DateTime moment = DateTime::FromTicks(ticks);
  return ticks > 0 && moment.Ticks() == ticks ? std::optional(moment) : std::nullopt;
}

std::optional<DateTime> Read(std::string_view text) {
  if (text == TimeUtil::Never) return std::nullopt;
  if (text.ends_with(kUtc)) return DateTime::Parse(text.substr(0, text.size() - 1));
  const bool isNumber = text.find_first_not_of("0123456789") == text.npos;
  const std::optional<DateTime> local = isNumber ? ReadTicks(text) : DateTime::Parse(text);
  return local ? std::optional(engine::wallClock().ToUtc(*local)) : std::nullopt;
}

// Seconds from the moment that the text has to now.
std::optional<double> Passed(std::string_view text, double ahead) {
  const std::optional<DateTime> first = Read(text.substr(0, text.find(kAnd)));
  if (!first) return std::nullopt;
  return (TimeUtil::GetGameTimeUtc().AddSeconds(ahead) - *first).TotalSeconds();
}

}  // namespace

std::string TimeStamp::Now() { return Write(TimeUtil::GetGameTimeUtc()); }

// A moment in the future has a second one beside it: when it was first seen there. Time counts from that one
// as long as the clock lies between them, for it may be the clock that is wrong now. Half of the way on, it
// was the first one.
std::optional<double> TimeStamp::SecondsSince(std::string& text, double ahead) {
  const std::size_t end = std::min(text.find(kAnd), text.size());
  const std::optional<DateTime> first = Read(text.substr(0, end));
  if (!first) return std::nullopt;
  const DateTime now = TimeUtil::GetGameTimeUtc().AddSeconds(ahead);
  const double passed = (now - *first).TotalSeconds();
  if (passed >= -kSlack) {
    text = Write(*first);
    return std::max(0.0, passed);
  }
  const DateTime seen = Read(text.substr(std::min(end + 1, text.size()))).value_or(now);
  const double since = (now - seen).TotalSeconds();
  if (since < -kSlack) {
    text = Write(*first) + kAnd + Write(now);
    return 0;
  }
  text = since > -passed ? Write(seen) : Write(*first) + kAnd + Write(seen);
  return std::max(0.0, since);
}

std::optional<DateTime> TimeStamp::Local(std::string_view text) {
  const std::optional<DateTime> utc = Read(text.substr(text.rfind(kAnd) + 1));
  return utc ? std::optional(engine::wallClock().ToLocal(*utc)) : std::nullopt;
}

void TimeStamp::SetNow() const {
  store().SetText(_key, Write(TimeUtil::GetGameTimeUtc().AddSeconds(_ahead)));
  store().Flush();
}

void TimeStamp::Clear() const { store().Delete(_key); }

std::optional<double> TimeStamp::SecondsAgo() const {
  const std::string stored = store().GetText(_key);
  std::string text = stored;
  const std::optional<double> since = SecondsSince(text, _ahead);
  if (text != stored) store().SetText(_key, text);
  if (!since && !stored.empty() && stored != "0" && stored != TimeUtil::Never) {
    engine::Log::Warning("The stored time \"{}\" is damaged: it counts as never", _key);
    Clear();
  }
  return since;
}

double TimeStamp::Left(double seconds) const {
  return std::max(0.0, seconds - SecondsAgo().value_or(seconds));
}

bool TimeStamp::IsToCome() const { return Passed(store().GetText(_key), _ahead).value_or(0) < -kSlack; }

bool TimeStamp::IsWithin(double seconds) const {
  const std::optional<double> passed = Passed(store().GetText(_key), _ahead);
  return passed && *passed >= -kSlack && *passed < seconds;
}
