#include <fmt/format.h>

#include <optional>
#include <stdexcept>

#include "core/bus/Value.h"
#include "engine/World.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/device/WallClock.h"
#include "engine/files/Store.h"
#include "services/social/SocialManager.h"
#include "state/config/ActivityManager.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

using engine::Json;
using engine::Log;
using engine::store;

namespace {

// A switch that the cloud sets: its name there, the key that keeps it, and what the first start without a
// network takes. One without such a value is not read at the start: it keeps its built-in value until the
// cloud answers.
struct RemoteSwitch {
  std::string_view remote;
  int Configure::* field;
  std::string_view kept;
  std::optional<int> first;
};

constexpr auto kNotRead = std::nullopt;
using C = Configure;
constexpr RemoteSwitch kSwitches[] = {
    {"s5_version_code", &C::s5_version_code, C::string_s5_version_code, kNotRead},
    {"s5_star3_gift", &C::s5_star3_gift, C::string_star3_gift, 0},
    {"s5_ads_ivideo", &C::s5_ads_ivideo, C::string_ads_ivideo, 1},
    {"s5_ads_appopen", &C::s5_ads_appopen, C::string_ads_appopen, 0},
    {"s5_ads_appopentime", &C::s5_ads_appopentime, C::string_ads_appopentime, kNotRead},
    {"s5_level_girl", &C::s5_level_girl, C::string_s5_level_girl, 0},
    {"s5_level_playad", &C::s5_level_playad, C::string_s5_level_playad, 0},
    {"s5_season_buyshow", &C::s5_season_buyshow, C::string_s5_season_buyshow, 1},
    {"s5_ab_level", &C::s5_ab_level, C::string_s5_ab_level, 0},
    {"s5_ab_gpshow", &C::s5_ab_gpshow, C::string_s5_ab_gpshow, 0},
    {"s5_ab_banner_quest", &C::s5_ab_banner_quest, C::string_s5_ab_banner_quest, kNotRead},
    {"s5_ab_luckyspin_lev", &C::s5_ab_luckyspin, C::string_s5_ab_luckyspin, 0},
    {"s5_ab_luckyspinnew", &C::s5_ab_luckyspinnew, C::string_s5_ab_luckyspinnew, 0},
    {"s5_ab_autoshow", &C::s5_ab_autoshow, C::string_s5_ab_autoshow, 1},
    {"s5_ab_winbuff_webcheck", &C::s5_ab_winbuff_webcheck, C::string_s5_ab_winbuff_webcheck, 1},
    {"s5_ab_level_bg", &C::s5_ab_level_bg, C::string_s5_ab_level_bg, 0},
    {"s5_ab_insert_buyremove", &C::s5_ab_insert_buyremove, C::string_s5_ab_insert_buyremove, 1},
    {"s5_ab_insert_frequency", &C::s5_ab_insert_frequency, C::string_s5_ab_insert_frequency, 0},
    {"s5_ab_luckyspin2", &C::s5_ab_luckyspin2, C::string_s5_ab_luckyspin2, 1},
    {"s5_ab_freegift_justgold", &C::s5_ab_freegift_justgold, C::string_s5_ab_freegift_justgold, 0},
    {"s5_ab_level_adgift", &C::s5_ab_level_adgift, C::string_s5_ab_level_adgift, 0},
    {"s5_ab_open_banner", &C::s5_ab_open_banner, C::string_s5_ab_open_banner, 0},
    {"s5_ab_ads_endless", &C::s5_ab_ads_endless, C::string_s5_ab_ads_endless, 0},
    {"s5_ab_open_fishing2", &C::s5_ab_open_fishing2, C::string_s5_ab_open_fishing2, 1},
    {"s5_ab_stargift_double", &C::s5_ab_stargift_double, C::string_s5_ab_stargift_double, 0},
    {"s5_ab_double_coin", &C::s5_ab_double_coin, C::string_s5_ab_double_coin, 0},
    {"s5_ab_goldcoin_level", &C::s5_ab_goldcoin_level, C::string_s5_ab_goldcoin_level, 0},
    {"s5_ab_insert_video", &C::s5_ab_insert_video, C::string_s5_ab_insert_video, kNotRead},
    {"s5_ab_insert_video_pro", &C::s5_ab_insert_video_pro, C::string_s5_ab_insert_video_pro, 0},
    {"s5_ab_luckyspin_nofree", &C::s5_ab_luckyspin_nofree, C::string_s5_ab_luckyspin_nofree, 0},
    {"s5_ab_dragon", &C::s5_ab_dragon, C::string_s5_ab_dragon, 0},
    {"s5_ab_GiftThird", &C::s5_ab_GiftThird, C::string_s5_ab_GiftThird, 0},
    {"s5_ab_season", &C::s5_ab_season, C::string_s5_ab_season, 0},
    {"s5_ab_maxlife", &C::s5_ab_maxlife, C::string_s5_ab_maxlife, 5},
};

std::string Remote(std::string_view key) { return SocialManager::current()->GetCloudRemoteConfigString(key); }

int Whole(std::string_view key, std::string_view text) {
  const int number = engine::ToInt(text);
  if (number == 0 && engine::ToInt(text, 1) == 1)
    throw std::runtime_error(fmt::format("the remote value of {} is no number: {}", key, text));
  return number;
}

double Decimal(std::string_view key, std::string_view text) {
  const double number = engine::ToDouble(text);
  if (number == 0 && engine::ToDouble(text, 1) == 1)
    throw std::runtime_error(fmt::format("the remote value of {} is no number: {}", key, text));
  return number;
}

// Moves by level. A value that no level could be played with is left out.
void ReadMoves(std::string_view key, int least, std::map<int, int>& moves) {
  const std::string text = Remote(key);
  if (text.empty()) return;
  moves.clear();
  const Json json = Json::Parse(text);
  for (const engine::JsonMember& member : json.Members()) {
    const int level = engine::ToInt(member.key);
    const int count = member.value.Int(least - 1);
    if (level >= 1 && count >= least) {
      moves[level] = count;
    } else {
      Log::Warning("{}: no level takes \"{}\": {}", key, member.key, member.value.Write());
    }
  }
}

void ReadProtection(std::map<int, std::vector<int>>& protection) {
  const std::string text = Remote("s5_level_protection");
  if (text.empty()) return;
  protection.clear();
  const Json json = Json::Parse(text);
  for (const engine::JsonMember& member : json.Members()) {
    std::vector<int>& numbers = protection[engine::ToInt(member.key)];
    for (const Json& number : member.value.Items()) numbers.push_back(number.Int());
  }
}

}  // namespace

void Configure::ReadSwitches() {
  for (const RemoteSwitch& it : kSwitches) {
    if (it.first) this->*it.field = store().GetInt(it.kept, *it.first);
  }
  s5_ab_powerup_trigger = store().GetInt(string_s5_ab_powerup_trigger, 1);

  const engine::Weekday today = engine::wallClock().Local().DayOfWeek();
  const bool working = today >= engine::Weekday::Monday && today <= engine::Weekday::Thursday;
  s5_ab_endless = working ? 1 : 2;
  InitABParam();
}

// A value that cannot be read ends this: what was applied before stays, the rest keeps the values of the last
// run.
void Configure::GetCloudRemoteConfig() {
  for (const RevenueMark& mark : RevenueMarks()) {
    const std::string text = Remote(mark.remote);
    if (!text.empty()) this->*mark.value = Decimal(mark.remote, text);
  }
  ReadProtection(LevelProtectionDict);
  ReadMoves("Level_Move", 1, LevelMoveDict);
  ReadMoves("Level_MoveAdd", -99, LevelMoveAddDict);
  if (const std::string text = Remote("Game_Parameters"); !text.empty()) {
    store().SetText(string_game_parameters, text);
  }
  for (std::string_view key : {"System_Open", "s5_open_pig", "s5_open_pirateking", "s5_open_starup"}) {
    UpdateSystemOpen(Remote(key));
  }
  for (const RemoteSwitch& it : kSwitches) {
    ProcessRemoteConfigInt(it.remote, it.kept, this->*it.field, [this] { InitABParam(); });
  }
  Log::Info("Remote values: interstitials {} at {} %, banner {}, app open {}", s5_ab_insert_video,
            s5_ab_insert_video_pro, s5_ab_open_banner, s5_ads_appopen);
}

void Configure::ProcessRemoteConfigInt(std::string_view configKey, std::string_view prefsKey, int& target,
                                       const std::function<void()>& extraAction) {
  const std::string text = Remote(configKey);
  if (text.empty()) return;
  const int number = Whole(configKey, text);
  if (&target == &s5_ab_maxlife && number < 1) {
    Log::Warning("{}: nobody can play with {} lives", configKey, number);
    return;
  }
  target = number;
  store().SetInt(prefsKey, number);
  if (extraAction) extraAction();
}

// --- The schedule of features that run for a time ---

ActivityFromCloud& Configure::GetFAct(std::string_view name) { return ActivityCloudDict[std::string(name)]; }

namespace {

struct Scheduled {
  std::string_view name, level, open, last, duration;
};
constexpr Scheduled kPig = {"pig", C::open_pig_level, C::open_pig_date_time, C::open_pig_last_time,
                            C::open_pig_duration};
constexpr Scheduled kWinbuff = {"winbuff", C::open_winbuff_level, C::open_winbuff_date_time,
                                C::open_winbuff_last_time, C::open_winbuff_duration};
constexpr Scheduled kStarup = {"starup", C::open_starup_level, C::open_starup_date_time,
                               C::open_starup_last_time, C::open_starup_duration};

Json ReadSchedule(std::string_view text) {
  try {
    return Json::Parse(text);
  } catch (const std::exception&) {
    return {};
  }
}

// An entry that cannot be read closes its system until the next start, and leaves the others alone.
bool TakeEntry(ActivityFromCloud& record, const Json& entry, std::string_view name) {
  try {
    record.SetFromCloud(entry);
    return true;
  } catch (const std::exception& error) {
    Log::Warning("\"{}\" stays closed: {}", name, error.what());
    record.level = ActivityFromCloud().level;
    return false;
  }
}

}  // namespace

void Configure::UpdateSystemOpen(std::string_view text) {
  if (engine::Trim(text).empty()) return;
  const Json schedule = ReadSchedule(text);
  if (!schedule.IsObject()) return Log::Warning("This is no schedule: {}", text);
  SystemOpenDict.clear();
  for (const engine::JsonMember& member : schedule.Members())
    SystemOpenDict[member.key] = member.value.Write();

  for (const Scheduled& system : {kPig, kWinbuff, kStarup}) {
    const Json& entry = schedule[system.name];
    if (!entry.IsObject()) continue;
    ActivityFromCloud& record = GetFAct(system.name);
    if (!TakeEntry(record, entry, system.name)) continue;
    if (!record.end.empty() && record.duration <= 0)
      Log::Warning("\"{}\" begins no more runs: they have no \"duration\"", system.name);
    // Without a length of its own, the run that is on keeps the one with which it began, and its savings.
    if (record.force == 1 && record.duration > 0)
      record.SetDurationLocal(record.duration, system.name, false);
    store().SetInt(system.level, record.level);
  }
}

void Configure::LocalSystemOpen() {
  registerDateTime = store().GetText(register_date_time, "0");
  seasonOpenDateTime = store().GetText(open_season_date_time, "0");

  const auto read = [this](const Scheduled& system, int unlockLevel) {
    ActivityFromCloud& record = GetFAct(system.name);
    record.open = store().GetText(system.open);
    record.level = store().GetInt(system.level, unlockLevel);
    record.last = store().GetText(system.last);
    record.durationLocal = store().GetFloat(system.duration, 7);
  };
  read(kPig, pig_level);
  read(kWinbuff, winbuff_level);
  read(kStarup, 9999);

  ActivityFromCloud& pirateKing = GetFAct("pirateking");
  pirateKing.start = store().GetText(start_pirateking_time);
  pirateKing.end = store().GetText(end_pirateking_time);
  pirateKing.timetype = 1;
  LocalPirateKing();
}

void Configure::LocalPirateKing() {
  const Ref<ActivityManager> activities = ActivityManager::instance();
  if (!activities || activities->PiratekingId < 1) return;
  const Row* row = GameData::instance()->GetActivityInfo(activities->PiratekingId);
  if (!row) return;
  ActivityFromCloud& record = GetFAct("pirateking");
  record.timetype = 1;
  record.level = (*row)[9].Int();
  record.start = (*row)[4].Text();
  record.end = (*row)[5].Text();
  Log::Info("The pirate king comes from {} to {}, above level {}", record.start, record.end, record.level);
  store().SetText(start_pirateking_time, record.start);
  store().SetText(end_pirateking_time, record.end);
}
