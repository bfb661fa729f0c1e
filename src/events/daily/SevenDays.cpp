#include "events/daily/SevenDays.h"

#include <array>

#include "core/util/TimeUtil.h"
#include "engine/World.h"
#include "engine/files/Store.h"
#include "state/config/Configure.h"

using engine::store;

namespace {

constexpr std::array<std::string_view, SevenDays::kDays> kRewards = {
    "9#40", "0#1", "13#30", "9#80", "6#1:7#1", "1#1:2#1", "9#200:3#1:13#60"};

// The store has the last day that was claimed, or one that waits; the settings have today's.
const Configure& Today() {
  Configure& settings = *Configure::instance();
  settings.AnotherDayCheck(Configure::Today());
  settings.LastSevenDayTime = store().GetText(Configure::string_seven_day_date);
  // What was taken today stays so if the clock is put back, but not on a developer's trip in time.
  const bool taken = store().GetInt(SevenDays::kTaken) == 1 && SevenDays::Stamp() == Configure::Today();
  settings.SevenDayIsGet = taken || settings.LastSevenDayTime == SevenDays::Stamp();
  const int day = store().GetInt(Configure::string_seven_day_num, 1);
  const bool movesOn = settings.SevenDayIsGet == 0 && store().GetInt(Configure::string_seven_day_isget) == 1;
  settings.SevenDayId = day < 1 || day > SevenDays::kDays ? 1 : movesOn ? day % SevenDays::kDays + 1 : day;
  return settings;
}

}  // namespace

std::string_view SevenDays::RewardOf(int day) { return kRewards.at(static_cast<std::size_t>(day - 1)); }

std::string SevenDays::Stamp() { return Configure::DayOf(TimeUtil::GetGameTime()); }
bool SevenDays::CanGet() { return Today().SevenDayIsGet == 0; }
int SevenDays::Day() { return Today().SevenDayId; }

void SevenDays::MarkClaimed(std::string_view day) {
  store().SetInt(Configure::string_seven_day_num, Day());
  store().SetInt(Configure::string_seven_day_isget, 1);
  store().SetText(Configure::string_seven_day_date, day);
  store().SetInt(SevenDays::kTaken, day == Stamp());
  store().Flush();
}
