#include "state/config/ActivityManager.h"

#include <algorithm>
#include <utility>

#include "core/tables/ActivityRow.h"
#include "core/tables/JsonLoader.h"
#include "core/util/TimeUtil.h"
#include "engine/World.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/files/Store.h"
#include "events/fishing/GeocachingData.h"
#include "events/pirate/PirateLadder.h"
#include "events/snail/SnailRacingData.h"
#include "state/Service.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

using engine::DateTime;
using engine::store;

namespace {

void ReadSeasonId() {
  GameData& player = *GameData::instance();
  int& id = player.CurOpenSeasonId;
  id = store().GetInt(Configure::is_curopen_season, player.GetDefaultSeasonId());
  if (id == GameData::FirstSeason || (ActivityRow::IsSeason(id) && player.GetActivityInfo(id))) return;
  if (id >= 1000) engine::Log::Warning("There is no season {}: the first one takes its place", id);
  store().SetInt(Configure::is_curopen_season, id = GameData::FirstSeason);
}

}  // namespace

Ref<ActivityManager> ActivityManager::instance() {
  return current ? Ref<ActivityManager>(current) : MakeService<ActivityManager>("Logic/Base/ActivityManager");
}

// --- What is open ---

void ActivityManager::Init() {
  if (std::exchange(IsInit, true)) return;
  Start(FetchAndCacheNetworkTime(), "FetchAndCacheNetworkTime");
  GameData::instance()->CurOpenSeasonVip = store().GetInt(Configure::is_curopen_season_vip);
  DragonOrPiratekingUpdate();
}

void ActivityManager::DragonOrPiratekingUpdate() {
  if (!IsInit) return Init();
  GameData::instance()->ReturnSeason();
  ReadSeasonId();  // the last map may have ended a season, and the next one begins below
  Configure::instance()->GetSnailRacingData().PayLastRace();
  OpenToday();
}

void ActivityManager::OpenToday() {
  for (const Row& row : JsonLoader::instance()->ActivityList) {
    const int id = row[0].Int();
    if (!GameData::instance()->ActivityIsOpen(id, true)) continue;
    AddActivity(id);
    DragonOrPirateking(id);
  }
}

void ActivityManager::AddActivity(int id) {
  if (std::ranges::count(ActivityOpenList, id) == 0) ActivityOpenList.push_back(id);
}

void ActivityManager::DragonOrPirateking(int id) {
  if (id >= 101 && id <= 199) {
    DragonId = id;
    Configure::instance()->GetSnailRacingData().BeginRace(id);
  } else if (id >= 201 && id <= 299) {
    PiratekingId = id;
    store().SetInt(Configure::is_curopen_pirateking, id);
    Configure::instance()->LocalPirateKing();
    PirateRank::MendClaims();
  } else if (id >= 301 && id <= 399) {
    OpenEndlessTreasure(id);
  }
}

// --- For how long ---

int ActivityManager::GetActivityTime(int id) const {
  if (id >= 301 && id <= 399) return GetEndlessTreasureCountdownSeconds();
  const Row* row = GameData::instance()->GetActivityInfo(id);
  return row ? GameData::ActHaveTimeInt(ActivityRow(*row).end) : 0;
}

int ActivityManager::GetCurrentDayOfWeek() {
  return (static_cast<int>(TimeUtil::GetGameTime().DayOfWeek()) + 6) % 7 + 1;
}

int ActivityManager::LeftTimeToNight() {
  const DateTime now = TimeUtil::GetGameTime();
  return static_cast<int>(TimeUtil::SecondsUntil(now.Date().AddDays(1)));
}

int ActivityManager::GetActivityTimeByWeek(int, std::string_view openDayStr) {
  const std::vector<std::string> days = engine::Split(openDayStr, '|');
  const int today = GetCurrentDayOfWeek();
  if (days.size() < 2 || std::ranges::count(days, std::to_string(today)) == 0) return 0;
  return LeftTimeToNight() + (engine::ToInt(days.back()) - today) * 86400;
}

void ActivityManager::CheckResetData() { Configure::instance()->geocachingData->CheckWeek(); }
