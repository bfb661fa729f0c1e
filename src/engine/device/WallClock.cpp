#include "engine/device/WallClock.h"

#include <chrono>
#include <ctime>

namespace engine {

DateTime WallClock::Utc() const {
  if (_fixed) return *_fixed + _offset;
  const auto now = std::chrono::system_clock::now().time_since_epoch();
  const auto milliseconds = std::chrono::duration_cast<std::chrono::milliseconds>(now).count();
  return DateTime::FromUnixMilliseconds(milliseconds) + _offset;
}

DateTime WallClock::ToUtc(DateTime local) const {
  const DateTime about = local - Zone(local);  // hours off when summer time begins or ends that day
  return local - Zone(about);
}

void WallClock::Fix(DateTime utc, TimeSpan zone) {
  _fixed = utc;
  _fixedZone = zone;
}

void WallClock::Pass(TimeSpan span) {
  if (_fixed) *_fixed = *_fixed + span;
}

TimeSpan WallClock::Zone(DateTime utc) const {
  if (_fixed) return _fixedZone;
  const std::time_t seconds = utc.UnixMilliseconds() / 1000;
  std::tm local{};
  tzset();  // the computer may have travelled since the last time
  return localtime_r(&seconds, &local) ? TimeSpan::Seconds(static_cast<double>(local.tm_gmtoff)) : TimeSpan{};
}

}  // namespace engine
