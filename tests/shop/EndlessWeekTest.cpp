#include "Customer.h"
#include "engine/World.h"
#include "engine/files/Store.h"
#include "engine/outside/Web.h"
#include "state/config/ActivityManager.h"
#include "support/OneAnswer.h"

namespace {

using engine::DateTime;

constexpr int kDay = 86400;
const DateTime kSunday(2030, 3, 10, 20, 0);

void AskServer(Customer& game, const std::string& headers) {
  OneAnswer server("HTTP/1.1 200 OK\r\n" + headers + "Content-Length: 0\r\n\r\n");
  engine::web().UseNetwork();
  const Running fetch = game.settings.Start(ActivityManager::FetchAndCacheNetworkTime(server.address));
  while (fetch) {
    std::this_thread::yield();
    game.world.Step();
    engine::wallClock().Fix(kSunday);
  }
}

int ProgressAfterLooking(Customer& game, int id = 301) {
  game.settings.EndlessGetId = 3;
  ActivityManager::instance()->OpenEndlessTreasure(id);
  return game.settings.EndlessGetId;
}

TEST(EndlessWeek, WithoutAnAnswerItTurnsByTheDevicesClock) {
  Customer game({}, kSunday);
  ActivityManager::instance()->Init();
  EXPECT_TRUE(engine::web().Asked().empty()) << "there is no address";
  AskServer(game, "Date: soon\r\n");
  ProgressAfterLooking(game);
  EXPECT_EQ(ActivityManager::GetEndlessTreasureCountdownSeconds(), 4 * 3600);
  EXPECT_EQ(ProgressAfterLooking(game), 3);

  engine::wallClock().Fix(kSunday.AddHours(4));
  EXPECT_EQ(ActivityManager::GetEndlessTreasureCountdownSeconds(), 7 * kDay);
  EXPECT_EQ(ProgressAfterLooking(game), 0);
  EXPECT_EQ(ProgressAfterLooking(game), 3) << "once a week";
  EXPECT_EQ(ProgressAfterLooking(game, 302), 0) << "another treasure";
}

TEST(EndlessWeek, AServersDateIsTrustedForSevenDays) {
  Customer game({}, kSunday);
  ProgressAfterLooking(game);
  AskServer(game, "Date: Mon, 11 Mar 2030 01:00:00 GMT\r\n");
  EXPECT_EQ(ProgressAfterLooking(game), 0);
  EXPECT_EQ(engine::store().GetText(Configure::endless_last_monday), "2030-03-11");

  const DateTime there(2030, 3, 11, 9, 0);
  for (const auto& [seconds, time] : {std::pair{0, there},
                                      {7 * kDay, there.AddDays(7)},
                                      {7 * kDay + 1, kSunday.AddSeconds(7 * kDay + 1)},
                                      {-kDay, there}}) {
    engine::wallClock().Fix(kSunday.AddSeconds(seconds));
    EXPECT_EQ(ActivityManager::GetTimeForEndlessCheck(), time) << seconds;
  }
}

}  // namespace
