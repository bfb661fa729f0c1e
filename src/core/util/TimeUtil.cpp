/*
 * Takes UTC from the device, adds the configured offset if custom time is on, and derives local
 * time and texts from the result. The offset enters in GetGameTimeUtc alone, so GetGameTime,
 * DataTimeNow and SecondsUntil follow it, while GetDayIndexUtc reads the device directly.
 */
#include "core/util/TimeUtil.h"

#include "engine/World.h"
#include "engine/base/Log.h"
#include "engine/device/WallClock.h"
#include "engine/files/Store.h"
#include "state/config/Configure.h"

using engine::DateTime;

DateTime TimeUtil::GetGameTime() { return engine::wallClock().ToLocal(GetGameTimeUtc()); }

DateTime TimeUtil::GetGameTimeUtc() {
  const DateTime now = engine::wallClock().Utc();
  // Without a Configure the device's time is returned unshifted.
  const Ref<Configure> configure = Configure::instance();
  return configure && configure->UseCustomTime ? now.AddSeconds(configure->CustomTimeOffsetSeconds) : now;
}

// The clock may be put for summer time before then.
double TimeUtil::SecondsUntil(DateTime local) {
  return (engine::wallClock().ToUtc(local) - GetGameTimeUtc()).TotalSeconds();
}

int TimeUtil::GetDayIndexUtc() {
  const DateTime EpochUtc(2000, 1, 1);
  return static_cast<int>((engine::wallClock().Utc().Date() - EpochUtc).TotalDays());
}

std::string TimeUtil::DataTimeNow() { return GetGameTime().Text(Form); }

DateTime TimeUtil::Parse(std::string_view text, std::string_view saveKey) {
  if (const auto moment = DateTime::Parse(text)) return *moment;
  const std::string now = DataTimeNow();
  if (!saveKey.empty()) {
    // An empty text or "0" is replaced without a warning.
    if (!text.empty() && text != "0")
      engine::Log::Warning("The stored time \"{}\" is damaged: it is now", saveKey);
    engine::store().SetText(saveKey, now);
  }
  // Read back from the text, so the result has whole seconds, just as the store does.
  return DateTime::Parse(now).value_or(DateTime());
}
