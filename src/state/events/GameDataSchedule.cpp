// When events open and close.
#include <fmt/format.h>

#include "core/bus/EventSystem.h"
#include "core/tables/ActivityRow.h"
#include "core/tables/JsonLoader.h"
#include "core/text/Localization.h"
#include "core/util/TimeUtil.h"
#include "engine/World.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/device/WallClock.h"
#include "engine/files/Store.h"
#include "events/volcano/VolcanoData.h"
#include "state/config/ActivityManager.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"
#include "state/save/SavedFields.h"

using engine::DateTime;
using engine::store;

namespace {

GameData& Player() { return *GameData::current; }
DateTime Now() { return TimeUtil::GetGameTime(); }
bool IsNone(std::string_view moment) { return moment.empty() || moment == "0"; }
DateTime Plain(std::string_view moment) { return DateTime::Parse(moment).value_or(DateTime()); }

int SecondsUntil(DateTime end) {
  return static_cast<int>(std::clamp((end - Now()).TotalSeconds(), 0.0, 2e9));
}

int SecondsLeftOf(std::string_view since, float days) {
  return IsNone(since) ? 0 : SecondsUntil(TimeUtil::Parse(since).AddSeconds(std::trunc(days * 86400)));
}

// For a time that runs from a moment of the player's own, if that is not before the event's start.
bool RunsSince(DateTime since, std::string_view start, std::string_view seconds) {
  if (start != "0" && TimeUtil::Parse(start) > since) return false;
  return Now() <= since.AddSeconds(engine::ToInt(seconds));
}

}  // namespace

// --- Times ---

std::int64_t GameDataActivities::DateTimeToStamp(DateTime local) {
  return (local - engine::wallClock().Zone()).UnixMilliseconds();
}

std::int64_t GameDataActivities::ActHaveTime(std::string_view end) {
  return std::max<std::int64_t>(0, DateTimeToStamp(Plain(end)) - DateTimeToStamp(Now()));
}

int GameDataActivities::ActHaveTimeInt(std::string_view end) { return SecondsUntil(Plain(end)); }

int GameDataActivities::ActHaveTimeIntByInterval(std::string_view end) { return ActHaveTimeInt(end); }

int GameDataActivities::ActHaveTimeIntByRegister(std::string_view start, std::string_view seconds) {
  return IsNone(start) ? 0 : SecondsUntil(TimeUtil::Parse(start).AddSeconds(engine::ToInt(seconds)));
}

bool GameDataActivities::IsInTime(std::string_view start, std::string_view end) {
  return IsNone(start) || IsNone(end) || (Plain(start) <= Now() && Now() <= Plain(end));
}

bool GameDataActivities::IsInTimeByRegister(std::string_view start, std::string_view seconds) {
  std::string& since = Configure::instance()->registerDateTime;
  since = store().GetText(Configure::register_date_time, "0");
  return !IsNone(since) && RunsSince(TimeUtil::Parse(since, Configure::register_date_time), start, seconds);
}

bool GameDataActivities::IsInSeasonTime(std::string_view start, std::string_view seconds) {
  std::string& since = Configure::instance()->seasonOpenDateTime;
  since = store().GetText(Configure::open_season_date_time, "0");
  if (since == "0") return true;
  if (!DateTime::Parse(since)) {
    engine::Log::Warning("The stored start of the season is damaged: its time runs from now");
    Player().SaveSeasonOpenTime();
  }
  return RunsSince(Plain(since), start, seconds);
}

std::string GameDataActivities::ChangeTimeToString(int seconds) {
  constexpr int kHour = 3600, kDay = 24 * kHour;
  if (seconds >= kDay)
    return engine::Format(Localization::Get("IDS_COMMON_COLLECTACTIVITY_1"), seconds / kDay + 1);
  const auto digits = [](int small) { return fmt::format("{:02}:{:02}", small / 60, small % 60); };
  if (seconds >= kHour) return engine::Format(Localization::Get("IDS_TIME_HOURS"), digits(seconds / 60));
  return digits(std::max(0, seconds));
}

// --- Systems that come in runs ---

namespace {

void SetLast(std::string_view system, std::string moment) {
  if (system == "pig" || system == "winbuff" || system == "starup")
    store().SetText(fmt::format("open_{}_last_time", system), moment);
  Configure::instance()->GetFAct(system).last = std::move(moment);
}

// A moment that cannot be read would count as now for ever, and its run or pause would never end.
void DropDamagedRun(ActivityFromCloud& record, std::string_view system) {
  const auto damaged = [](const std::string& moment) { return !moment.empty() && !DateTime::Parse(moment); };
  if (!damaged(record.open) && !damaged(record.last)) return;
  engine::Log::Warning("The stored run of \"{}\" is damaged, and ends now", system);
  record.SetOpen("", system);
  SetLast(system, TimeUtil::DataTimeNow());
}

bool MayBegin(const ActivityFromCloud& record) {
  const bool begun = record.start.empty() || Plain(record.start) <= Now();
  return begun && Now() < Plain(record.end) && SecondsLeftOf(record.last, record.interval) == 0;
}

}  // namespace

bool GameDataActivities::IsActivityOpen(std::string_view system) {
  Configure& settings = *Configure::instance();
  ActivityFromCloud& record = settings.GetFAct(system);
  if (record.level >= Player().openedLevel) return false;
  DropDamagedRun(record, system);
  if (record.open.empty()) {
    if (system == "winbuff") {
      if (Player().winbuffCoin > 0) return true;
      if (Player().openedLevel > settings.maxLevel - settings.winbuff_level_reduce) return false;
    }
    if (record.start.empty() && record.end.empty() && record.last.empty()) return true;
    if (!MayBegin(record)) return false;
    record.SetOpen(TimeUtil::DataTimeNow(), system);
    record.SetDurationLocal(record.duration, system, true);
  }
  record.runTime = SecondsLeftOf(record.open, record.durationLocal);
  if (record.runTime < 1) CleanActTime(system);
  return record.runTime > 0;
}

void GameDataActivities::CleanActTime(std::string_view system) {
  ActivityFromCloud& record = Configure::instance()->GetFAct(system);
  if (!record.open.empty() && Now() < Plain(record.end)) SetLast(system, TimeUtil::DataTimeNow());
  record.SetOpen("", system);
}

bool GameDataActivities::IsOpenJustLevel(std::string_view system) const {
  const ActivityFromCloud& record = Configure::instance()->GetFAct(system);
  return record.start.empty() && record.end.empty() && record.open.empty();
}

// --- Events of the table ---

bool GameDataActivities::ActivityIsOpen(int id, bool isFirst) {
  if (ActivityRow::IsSeason(id) && Player().NextLoginShow) return false;
  if (id == ActivityRow::Boss || id == ActivityRow::Fishing) return ActivityIsInTime(id, false);
  if (id == ActivityRow::Volcano) return IsOpenLevel(id);
  return ActivityIsInTime(id, isFirst) && ActivityCanGet(id);
}

bool GameDataActivities::ActivityIsInTime(int id, bool isFirst) {
  const Row* cells = Player().GetActivityInfo(id);
  if (!cells) return false;
  const ActivityRow row(*cells);
  const bool farEnough = IsInOpenLevel(row.firstLevel);
  if (row.Is("collect")) return (IsInTime(row.start, row.end) && farEnough) || CollectIsHaveGet(*cells);
  if (row.Is("register")) return Player().openedLevel <= row.lastLevel || CollectIsHaveGet(*cells);
  if (row.Is("season")) return SeasonIsInTime(*cells, isFirst);
  if (row.Is("dragon") || row.Is("pirateking")) return IsInTime(row.start, row.end);
  if (row.Is("endless")) return Player().CheckInternet() && GetCurrentEndlessActivityId() == id;
  if (row.Is("pirateboss")) return IsInTime(row.start, row.end) && farEnough;
  if (row.Is("geocaching")) return ActivityManager::GetActivityTimeByWeek(id, row.other1) >= 1 && farEnough;
  return true;
}

int GameDataActivities::GetOpenLevel(int id) const {
  const auto& configs = Configure::instance()->activityDataAsset.activityConfigs;
  const auto found = std::ranges::find(configs, id, &ActivityConfigData::ActivityID);
  if (id == ActivityRow::Volcano && !Player().GetActivityInfo(id)) return -1;
  return found != configs.end() && found->ActivitySwitch == 1 ? found->ActivityLevel : -1;
}

bool GameDataActivities::IsOpenLevel(int id) const {
  const int level = GetOpenLevel(id);
  return level >= 0 && IsInOpenLevel(level) && (VolcanoData::Instance()->IsRacing() || IsMaxLevel());
}

// --- Their tiers ---

namespace {
constexpr std::size_t kCollected = 3, kNeeded = 4, kAward = 7, kPassAward = 8;
}

int GameDataActivities::ActivityCollectShowRedByList(const Row& cells, bool checkEnd) {
  const ActivityRow row(cells);
  if (checkEnd && row.Is("register")) IsInTimeByRegister(row.start, row.end);
  if (checkEnd && row.Is("season")) IsInSeasonTime(row.start, row.end);
  const std::map<int, Row>* tiers = Player().GetActivityListInfo(row.kind);
  if (!tiers) return 0;
  int waiting = 0;
  for (const auto& entry : *tiers) {
    const Row& tier = entry.second;
    const auto isLeft = [&](std::string_view track) {
      return store().GetInt(fmt::format("{}-{}{}", row.kind, entry.first, track)) == 0;
    };
    if (Player().GetCollectItemNumByType(tier[kCollected].Int()) < tier[kNeeded].Int()) continue;
    if (!row.Is("season")) {
      waiting += isLeft("");
      continue;
    }
    waiting += !tier[kAward].Text().empty() && isLeft("-1");
    waiting += Player().CurOpenSeasonVip == 1 && !tier[kPassAward].Text().empty() && isLeft("-2");
  }
  return waiting;
}

std::string GameDataActivities::AwardStr(std::string_view text, std::string_view award) {
  return fmt::format("{}{}{}", text, text.empty() || award.empty() ? "" : ":", award);
}

// --- Seasons ---

bool GameDataActivities::IsSeasonOpen() { return !IsNone(Configure::instance()->seasonOpenDateTime); }

bool GameDataActivities::IsInSeasonLevel(int level, int maxLevel) const {
  return IsSeasonOpen() || (IsInOpenLevel(level) && (maxLevel == 0 || Player().openedLevel < maxLevel));
}

// One that is over stays until its rewards are taken. One that never began cannot end.
bool GameDataActivities::SeasonIsInTime(const Row& cells, bool isFirst) {
  const ActivityRow row(cells);
  const int current = std::max(Player().CurOpenSeasonId, GameData::FirstSeason);
  if (Configure::instance()->s5_ab_season != 1 || !Player().GetActivityInfo(current)) return false;
  if (IsInSeasonTime(row.start, row.end) && IsInSeasonLevel(row.firstLevel, row.lastLevel)) {
    if (!IsSeasonOpen()) BeginSeason();
    return true;
  }
  if (!IsSeasonOpen()) return false;
  if (CollectIsHaveGet(cells)) return Player().SeasonTimeOver = true;
  if (!isFirst) SaveNextOpenSeasonId();
  return false;
}

void GameDataActivities::BeginSeason() {
  SaveSeasonOpenTime();
  Player().SeasonTimeOver = false;
  engine::Log::Info("Season {} begins", Player().CurOpenSeasonId);
  EventSystem::PushDelayEvent(EventNameConfig::EVENT_MAPSCENE_SEASON_OPEN);
  if (Configure::instance()->s5_season_buyshow >= 1) Player().SendSeasonAndGiftShow();
}

void GameDataActivities::SaveSeasonOpenTime() {
  store().SetText(Configure::open_season_date_time,
                  Configure::instance()->seasonOpenDateTime = TimeUtil::DataTimeNow());
  store().Flush();
}

void GameDataActivities::SaveNextOpenSeasonId() {
  GameData& player = Player();
  if (player.NextLoginShow) return;
  store().SetInt(Configure::collect02, player.collect02 = 0);
  Save(&GameData::CurOpenSeasonVip, 0);
  player.curBuySeasonId = 0;
  store().SetText(Configure::open_season_date_time, Configure::instance()->seasonOpenDateTime = "0");
  const Row* row = player.GetActivityInfo(player.CurOpenSeasonId);
  const std::string kind = row ? ActivityRow(*row).kind : "";
  if (const std::map<int, Row>* tiers = player.GetActivityListInfo(kind)) {
    for (const auto& tier : *tiers) {
      for (const int track : {1, 2}) store().SetInt(fmt::format("{}-{}-{}", kind, tier.first, track), 0);
    }
  }
  player.SeasonTimeOver = player.NextLoginShow = true;
  const int next = player.CurOpenSeasonId + 1;
  const bool follows = std::ranges::count(ActivityManager::instance()->GetActivityOpenList(), next) > 0;
  store().SetInt(Configure::is_curopen_season, follows ? next : GameData::FirstSeason);
  store().Flush();
}

// --- Neither the game nor a tool calls these ---

bool GameDataActivities::ActivityCollectShowRed(int id) {
  const Row* row = Player().GetActivityInfo(id);
  return row && CollectIsHaveGet(*row);
}

DateTime GameDataActivities::StampToDateTime(std::string_view stamp) {
  return DateTime::FromUnixMilliseconds(engine::ToLong(stamp)) + engine::wallClock().Zone();
}
