// The week of the endless treasure, and the clock by which it turns.
#include "core/tables/JsonLoader.h"
#include "core/util/Period.h"
#include "core/util/TimeStamp.h"
#include "engine/World.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/device/WallClock.h"
#include "engine/files/Store.h"
#include "engine/outside/Web.h"
#include "state/config/ActivityManager.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

using engine::DateTime;
using engine::store;

namespace {

Period Week() {
  return Period(Configure::endless_last_monday, Period::Length::Week,
                {std::string(Configure::endless_getid)});
}

}  // namespace

std::string ActivityManager::EndlessTimeUrl() { return engine::settings()["web"]["time"].Text(); }

Steps ActivityManager::FetchAndCacheNetworkTime(std::string address) {
  constexpr float kTimeLimit = 5;
  if (address.empty()) co_return;
  const engine::WebPage page = co_await engine::web().Get(address, kTimeLimit);
  const std::optional<DateTime> utc = page ? page.Date() : std::nullopt;
  if (!utc) {
    engine::Log::Info("The network told no time: status {} {}", page.status, page.error);
    co_return;
  }
  store().SetText(Configure::endless_net_time_ticks, std::to_string(utc->Ticks()));
  TimeStamp(Configure::endless_net_fetch_local_ticks).SetNow();
  engine::Log::Info("The network's time is {} UTC", utc->Text());
}

// A server's answer is trusted for a week.
DateTime ActivityManager::GetTimeForEndlessCheck() {
  constexpr double kTrusted = 7 * 86400;
  const std::int64_t told = engine::ToLong(store().GetText(Configure::endless_net_time_ticks));
  const std::optional<double> since = TimeStamp(Configure::endless_net_fetch_local_ticks).SecondsAgo();
  if (told <= 0 || !since || *since > kTrusted) return engine::wallClock().Local();
  return DateTime::FromTicks(told).AddSeconds(*since).AddHours(BeijingUtcOffsetHours);
}

int ActivityManager::GetEndlessTreasureCountdownSeconds() {
  const DateTime now = GetTimeForEndlessCheck();
  return static_cast<int>((Week().Current(now).AddDays(7) - now).TotalSeconds());
}

void ActivityManager::TryRefreshEndlessDataOnMonday() {
  Configure& settings = *Configure::instance();
  const Period::Turned turned = Week().Turn(GetTimeForEndlessCheck());
  if (turned == Period::Turned::Back) settings.EndlessGetId = store().GetInt(Configure::endless_getid);
  if (turned != Period::Turned::New) return;
  engine::Log::Info("The endless treasure begins another week");
  settings.ClearEndlessData();
}

void ActivityManager::OpenEndlessTreasure(int id) {
  TryRefreshEndlessDataOnMonday();
  EndlessTreasureId = id;
  const int last = store().GetInt(Configure::is_curopen_endless);
  if (last == id) return;
  if (last != 0) Configure::instance()->ClearEndlessData();
  store().SetInt(Configure::is_curopen_endless, id);
  store().Flush();
}

int GameDataActivities::GetCurrentEndlessActivityId() const {
  constexpr std::size_t kKind = 7;
  int lowest = 0;
  for (const Row& row : JsonLoader::instance()->ActivityList) {
    if (row.size() <= kKind || row[kKind].Text().find("endless") == std::string::npos) continue;
    const int id = row[0].Int();
    if (id >= 301 && id <= 399 && (lowest == 0 || id < lowest)) lowest = id;
  }
  return lowest;
}
