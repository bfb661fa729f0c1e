#include <gtest/gtest.h>

#include "engine/base/DateTime.h"
#include "engine/device/WallClock.h"

namespace engine {

TEST(DateTime, CountsFromTheFirstYear) {
  const DateTime moment(2026, 12, 24, 18, 30, 5);
  EXPECT_EQ(DateTime(1970, 1, 1).Ticks(), 621355968000000000);
  EXPECT_EQ(moment.UnixMilliseconds(), 1798137005000);
  EXPECT_EQ(DateTime::FromUnixMilliseconds(moment.UnixMilliseconds()), moment);
  EXPECT_EQ(moment.DayOfWeek(), Weekday::Thursday);
  EXPECT_EQ(moment.AddDays(8).Text("yyyy/MM/dd HH:mm:ss"), "2027/01/01 18:30:05");
  EXPECT_EQ(moment.Text("Md"), "1224");
  EXPECT_EQ((moment - moment.Date()).TotalSeconds(), 18 * 3600 + 30 * 60 + 5);
  EXPECT_EQ(moment.AddDays(1e12).Year(), 9999);
  EXPECT_EQ(moment.AddDays(-1e12), DateTime());
}

TEST(DateTime, WeeksBelongToTheYearOfTheirThursday) {
  EXPECT_EQ(DateTime(2026, 1, 1).IsoWeek(), 1);
  EXPECT_EQ(DateTime(2027, 1, 3).IsoWeek(), 53);
  EXPECT_EQ(DateTime(2027, 1, 4).IsoWeek(), 1);
  EXPECT_EQ(DateTime(2024, 12, 30).IsoWeek(), 1);
}

TEST(DateTime, ReadsWhatWasEverWritten) {
  const DateTime evening(2026, 12, 24, 18, 30, 5);
  for (const char* text :
       {"2026-12-24 18:30:05", " 2026/12/24 18:30:05 ", "2026-12-24T18:30:05.123", "12/24/2026 6:30:05 PM"})
    EXPECT_EQ(DateTime::Parse(text), evening) << text;
  EXPECT_EQ(DateTime::Parse("2026/1/2"), DateTime(2026, 1, 2));
  for (const char* text :
       {"", "0", "soon", "2026-02-30", "2026-12-24 25:00:00", "2026-12-24 18:30:05 x", "1-2-3"})
    EXPECT_EQ(DateTime::Parse(text), std::nullopt) << text;
}

TEST(WallClock, StandsStillWhenFixed) {
  WallClock clock;
  clock.Fix(DateTime(2026, 12, 24, 23, 0, 0), TimeSpan::Hours(8));
  EXPECT_EQ(clock.Local(), DateTime(2026, 12, 25, 7, 0, 0));
  clock.Pass(TimeSpan::Hours(1));
  clock.SetOffset(TimeSpan::Days(1));
  EXPECT_EQ(clock.Utc(), DateTime(2026, 12, 26));
}

TEST(WallClock, FliesWithTheComputerToAnotherZone) {
  const WallClock clock;
  for (const auto& [zone, hours] : {std::pair("JST-9", 9), {"EST5", -5}}) {
    setenv("TZ", zone, 1);
    EXPECT_EQ(clock.Zone(), TimeSpan::Hours(hours)) << zone;
  }
  unsetenv("TZ");
}

}  // namespace engine
