// The week of the endless treasure, and the clock by which it turns.
#include "core/tables/JsonLoader.h"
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
using engine::TimeSpan;

namespace {

std::optional<DateTime> StoredMoment(std::string_view key) {
  const std::int64_t ticks = engine::ToLong(store().GetText(key));
  const DateTime moment = DateTime::FromTicks(ticks);
  return ticks > 0 && moment.Ticks() == ticks ? std::optional(moment) : std::nullopt;
}

DateTime MondayOf(DateTime moment) {
  return moment.Date().AddDays(-((static_cast<int>(moment.DayOfWeek()) + 6) % 7));
}

}  // namespace

std::string ActivityManager::EndlessTimeUrl() { return engine::settings()["web"]["time"].Text(); }

Steps ActivityManager::FetchAndCacheNetworkTime(std::string address) {
  constexpr float kTimeLimit = 5;
  if (address.empty()) co_return;
  const engine::WebPage page = co_await engine::web().Get(address, kTimeLimit);
  const std::optional<DateTime> utc = page ? DateTime::ParseHttp(page.Header("Date")) : std::nullopt;
  if (!utc) {
    engine::Log::Info("The network told no time: status {} {}", page.status, page.error);
    co_return;
  }
  store().SetText(Configure::endless_net_time_ticks, std::to_string(utc->Ticks()));
  store().SetText(Configure::endless_net_fetch_local_ticks,
                  std::to_string(engine::wallClock().Local().Ticks()));
  store().Flush();
  engine::Log::Info("The network's time is {} UTC", utc->Text());
}

DateTime ActivityManager::GetTimeForEndlessCheck() {
  const DateTime now = engine::wallClock().Local();
  const std::optional<DateTime> told = StoredMoment(Configure::endless_net_time_ticks);
  const std::optional<DateTime> asked = StoredMoment(Configure::endless_net_fetch_local_ticks);
  if (!told || !asked) return now;
  const TimeSpan since = now - *asked;
  if (since > TimeSpan::Days(7) || since < TimeSpan::Days(-1)) return now;
  return (*told + since).AddHours(BeijingUtcOffsetHours);
}

int ActivityManager::GetEndlessTreasureCountdownSeconds() {
  const DateTime now = GetTimeForEndlessCheck();
  return static_cast<int>((MondayOf(now).AddDays(7) - now).TotalSeconds());
}

void ActivityManager::TryRefreshEndlessDataOnMonday() {
  const std::string monday = MondayOf(GetTimeForEndlessCheck()).Text("yyyy-MM-dd");
  if (store().GetText(Configure::endless_last_monday) == monday) return;
  engine::Log::Info("The endless treasure begins the week of {}", monday);
  Configure::instance()->ClearEndlessData();
  store().SetText(Configure::endless_last_monday, monday);
  store().Flush();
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
