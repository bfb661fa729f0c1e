#pragma once

#include <string>
#include <string_view>

#include "engine/base/DateTime.h"

// The game clock: the device's local time, which a developer can move. Rules of days and of the time of day
// ask it. How long ago something was, `TimeStamp` tells.
class TimeUtil {
 public:
  static engine::DateTime GetGameTime();
  static engine::DateTime GetGameTimeUtc();
  static int GetDayIndexUtc();  // days since the year 2000, by the device's clock

  // Moments are stored in this form: "2026/12/24 18:30:05".
  static constexpr std::string_view Form = "yyyy/MM/dd HH:mm:ss";
  static constexpr std::string_view Never = "0001/01/01 00:00:00";
  static std::string DataTimeNow();

  static double SecondsUntil(engine::DateTime local);  // below 0 once it has passed

  // A text that is no moment counts as now, and is mended in the store when its key is given.
  static engine::DateTime Parse(std::string_view text, std::string_view saveKey = {});
};
