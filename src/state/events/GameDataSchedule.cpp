// When events open and close.
#include <fmt/format.h>

#include <algorithm>

#include "core/bus/EventSystem.h"
#include "core/tables/ActivityRow.h"
#include "core/tables/JsonLoader.h"
#include "core/text/Localization.h"
#include "core/util/Period.h"
#include "core/util/TimeStamp.h"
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

using engine::DateTime;
using engine::store;

namespace {

GameData& Player() { return *GameData::current; }
DateTime Now() { return TimeUtil::GetGameTime(); }
bool IsNone(std::string_view moment) { return moment.empty() || moment == "0"; }
DateTime Plain(std::string_view moment) { return DateTime::Parse(moment).value_or(DateTime()); }

int SecondsUntil(DateTime end) { return static_cast<int>(std::clamp(TimeUtil::SecondsUntil(end), 0.0, 2e9)); }

// For a time that runs from a moment of the player's own, if that is not before the event's start. What began
// at a moment that can't be read runs from now on.
bool RunsSince(std::string_view key, std::string& text, std::string_view start, std::string_view seconds) {
  const TimeStamp since(key);
  if (!since.SecondsAgo()) since.SetNow();
  text = store().GetText(key);
  if (start != "0" && TimeUtil::Parse(start) > TimeStamp::Local(text)) return false;
  return since.SecondsAgo() <= engine::ToInt(seconds);
}

}  // namespace

// --- Times ---

std::int64_t GameDataActivities::DateTimeToStamp(DateTime local) {
  return engine::wallClock().ToUtc(local).UnixMilliseconds();
}

std::int64_t GameDataActivities::ActHaveTime(std::string_view end) {
  return std::max<std::int64_t>(0, DateTimeToStamp(Plain(end)) - DateTimeToStamp(Now()));
}

int GameDataActivities::ActHaveTimeInt(std::string_view end) { return SecondsUntil(Plain(end)); }

int GameDataActivities::ActHaveTimeIntByInterval(std::string_view end) { return ActHaveTimeInt(end); }

int GameDataActivities::ActHaveTimeIntByRegister(std::string_view start, std::string_view seconds) {
  std::string stamp(start);
  const int whole = engine::ToInt(seconds);
  return static_cast<int>(std::max(0.0, whole - TimeStamp::SecondsSince(stamp).value_or(whole)));
}

bool GameDataActivities::IsInTime(std::string_view start, std::string_view end) {
  return IsNone(start) || IsNone(end) || (Plain(start) <= Now() && Now() <= Plain(end));
}

bool GameDataActivities::IsInTimeByRegister(std::string_view start, std::string_view seconds) {
  std::string& since = Configure::instance()->registerDateTime;
  since = store().GetText(Configure::register_date_time, "0");
  return !IsNone(since) && RunsSince(Configure::register_date_time, since, start, seconds);
}

bool GameDataActivities::IsInSeasonTime(std::string_view start, std::string_view seconds) {
  std::string& since = Configure::instance()->seasonOpenDateTime;
  since = store().GetText(Configure::open_season_date_time, "0");
  return since == "0" || RunsSince(Configure::open_season_date_time, since, start, seconds);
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

constexpr std::string_view kOpen = "date_time", kLast = "last_time", kDuration = "duration";

std::string RunKey(std::string_view system, std::string_view what) {
  return fmt::format("open_{}_{}", system, what);
}

void KeepStamp(std::string_view system, std::string_view which, std::string_view stamp) {
  if (system == "pig" || system == "winbuff" || system == "starup")
    store().SetText(RunKey(system, which), stamp);
}

void SetLast(std::string_view system, std::string stamp) {
  KeepStamp(system, kLast, stamp);
  Configure::instance()->GetFAct(system).last = std::move(stamp);
}

int SecondsLeft(std::string_view system, std::string_view which, std::string& stamp, float days) {
  const std::string before = stamp;
  const double whole = std::trunc(days * 86400);
  const double left = whole - TimeStamp::SecondsSince(stamp).value_or(whole);
  if (stamp != before) KeepStamp(system, which, stamp);
  return static_cast<int>(std::clamp(left, 0.0, 2e9));
}

// A run without a beginning that can be read ends now.
void DropDamagedRun(ActivityFromCloud& record, std::string_view system) {
  const auto damaged = [](std::string stamp) { return !stamp.empty() && !TimeStamp::SecondsSince(stamp); };
  if (!damaged(record.open) && !damaged(record.last)) return;
  engine::Log::Warning("The stored run of \"{}\" is damaged, and ends now", system);
  record.SetOpen("", system);
  SetLast(system, TimeStamp::Now());
}

Bygone RunOf(std::string_view system) {
  std::vector<std::string> coins;
  if (system == "pig") coins.emplace_back(Configure::golden_pig_coin);
  if (system == "winbuff") coins.emplace_back(Configure::winbuff_coin);
  return {{RunKey(system, kOpen), RunKey(system, kDuration)}, std::move(coins)};
}

// The run that was put aside, if it is its time and not that of this one: the clock was wrong.
void ReturnRun(ActivityFromCloud& record, std::string_view system) {
  const std::string began = RunKey(system, kOpen), days = RunKey(system, kDuration);
  const auto isOn = [](std::string_view moment, std::string_view length) {
    return TimeStamp(moment).IsWithin(86400 * store().GetFloat(length));
  };
  if (isOn(began, days) || !isOn(Bygone::Of(began), Bygone::Of(days))) return;
  RunOf(system).Return();
  record.open = store().GetText(RunKey(system, kOpen));
  record.durationLocal = store().GetFloat(RunKey(system, kDuration));
  GameData& player = Player();
  if (system == "pig") player.SaveGoldenPigCoin(store().GetInt(Configure::golden_pig_coin));
  if (system == "winbuff")
    player.SaveWinbuffCoin(std::max(player.winbuffCoin, store().GetInt(Configure::winbuff_coin)));
}

// One without a length would be over at once, with all savings.
bool MayBegin(ActivityFromCloud& record, std::string_view system) {
  if (record.duration <= 0) return false;
  const bool begun = record.start.empty() || Plain(record.start) <= Now();
  return begun && Now() < Plain(record.end) && SecondsLeft(system, kLast, record.last, record.interval) == 0;
}

}  // namespace

bool GameDataActivities::IsActivityOpen(std::string_view system) {
  Configure& settings = *Configure::instance();
  ActivityFromCloud& record = settings.GetFAct(system);
  if (record.level >= Player().openedLevel) return false;
  DropDamagedRun(record, system);
  ReturnRun(record, system);
  if (record.open.empty()) {
    if (system == "winbuff") {
      if (Player().winbuffCoin > 0) return true;
      if (Player().openedLevel > settings.maxLevel - settings.winbuff_level_reduce) return false;
    }
    if (record.start.empty() && record.end.empty() && record.last.empty()) return true;
    if (!MayBegin(record, system)) return false;
    record.SetOpen(TimeStamp::Now(), system);
    record.SetDurationLocal(record.duration, system, true);
  }
  record.runTime = SecondsLeft(system, kOpen, record.open, record.durationLocal);
  if (record.runTime > 0) return true;
  RunOf(system).Keep();
  CleanActTime(system);
  return false;
}

void GameDataActivities::CleanActTime(std::string_view system) {
  ActivityFromCloud& record = Configure::instance()->GetFAct(system);
  if (!record.open.empty() && Now() < Plain(record.end)) SetLast(system, TimeStamp::Now());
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
  if (Configure::instance()->s5_ab_season != 1 || row.id != current) return false;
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
                  Configure::instance()->seasonOpenDateTime = TimeStamp::Now());
  store().Flush();
}

namespace {

constexpr std::string_view kSeason = Configure::is_curopen_season, kBegan = Configure::open_season_date_time;

// Also the marks of those that don't run, since one season may take the place of another.
std::vector<std::string> SeasonsProgress() {
  std::vector<std::string> progress{std::string(Configure::collect02),
                                    std::string(Configure::is_curopen_season_vip)};
  for (const auto& [kind, tiers] : JsonLoader::instance()->ActivityInfoList) {
    if (!kind.starts_with("season")) continue;
    for (const auto& tier : tiers) {
      for (const int track : {1, 2}) progress.push_back(fmt::format("{}-{}-{}", kind, tier.first, track));
    }
  }
  return progress;
}

Bygone LastSeason() { return {{std::string(kSeason), std::string(kBegan)}, SeasonsProgress()}; }

}  // namespace

void GameDataActivities::SaveNextOpenSeasonId() {
  GameData& player = Player();
  if (player.NextLoginShow) return;
  store().SetInt(kSeason, player.CurOpenSeasonId);
  LastSeason().Keep();
  for (const std::string& key : SeasonsProgress()) store().Delete(key);
  player.collect02 = player.CurOpenSeasonVip = player.curBuySeasonId = 0;
  store().SetText(kBegan, Configure::instance()->seasonOpenDateTime = "0");
  player.SeasonTimeOver = player.NextLoginShow = true;
  const int next = player.CurOpenSeasonId + 1;
  store().SetInt(kSeason, player.GetActivityInfo(next) ? next : GameData::FirstSeason);
  store().Flush();
}

// Of two seasons the one that began last counts, even if it is over, for it may have prizes left. If that is
// the one which was put aside, the clock was wrong. An empty one whose beginning is to come begins now.
void GameDataActivities::ReturnSeason() {
  GameData& player = Player();
  const auto lengthOf = [&player](std::string_view season) -> double {
    const Row* cells = player.GetActivityInfo(store().GetInt(season, GameData::FirstSeason));
    return cells ? engine::ToInt(ActivityRow(*cells).end) : 0;
  };
  const Bygone last = LastSeason();
  const TimeStamp began(kBegan);
  if (began.IsWithin(lengthOf(kSeason))) player.SeasonTimeOver = false;
  if (began.IsToCome() && !last.IsBegun()) began.Clear();
  const double lastLength = lengthOf(Bygone::Of(kSeason));
  const double ago = began.IsToCome() ? lastLength : began.SecondsAgo().value_or(lastLength);
  if (lastLength == 0 || !last.HasProgress() || !TimeStamp(Bygone::Of(kBegan)).IsWithin(ago)) return;
  last.Return();
  player.collect02 = store().GetInt(Configure::collect02);
  player.CurOpenSeasonVip = store().GetInt(Configure::is_curopen_season_vip);
  Configure::instance()->seasonOpenDateTime = store().GetText(kBegan, "0");
  player.SeasonTimeOver = player.NextLoginShow = false;
  player.CurOpenSeasonId = store().GetInt(kSeason);
}

// --- Neither the game nor a tool calls these ---

bool GameDataActivities::ActivityCollectShowRed(int id) {
  const Row* row = Player().GetActivityInfo(id);
  return row && CollectIsHaveGet(*row);
}

DateTime GameDataActivities::StampToDateTime(std::string_view stamp) {
  return engine::wallClock().ToLocal(DateTime::FromUnixMilliseconds(engine::ToLong(stamp)));
}
