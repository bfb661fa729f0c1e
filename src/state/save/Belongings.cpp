#include "state/save/Belongings.h"

#include <algorithm>
#include <filesystem>
#include <optional>
#include <string>
#include <vector>

#include "engine/World.h"
#include "engine/base/Codec.h"
#include "engine/base/Json.h"
#include "engine/base/Text.h"
#include "engine/files/DataFolder.h"
#include "engine/files/Files.h"
#include "engine/files/Store.h"
#include "events/tasks/TaskManager.h"
#include "state/config/ActivityManager.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"
#include "state/save/ScoreManager.h"

using engine::store;

namespace {

using C = Configure;

constexpr std::string_view kDayOfAccount = "left_on_day";  // whose counters lie in the drawer

// A name with a star stands for all that begin so.
constexpr std::string_view kOfDevice[] = {
    C::file_version,
    C::is_first_login,
    C::old_version_code,
    C::string_another_day_update,
    C::privocy_policy,
    C::is_pingfen_ok,
    C::hate_game,

    // Settings, of developers too.
    "Language",
    "music_on",
    "sound_on",
    "hint_on",
    C::string_frameratemode,
    C::string_powersavingmode,
    C::string_frame_custom,
    C::string_selfrunlevel,
    C::string_drop_continuity,
    C::string_use_custom_time,
    C::string_custom_time_offset,
    C::string_leveltool,
    "drop_*",
    "gravity_*",
    "bounce_*",
    "line_*",
    "angle_*",
    "effect_*",
    "threshold*",
    "level_start",
    "level_end",
    "level_looptimes",
    "level_failtimes",
    "level_Timetimes",

    // Remote values.
    "string_s5_*",
    "string_ads_*",
    C::string_ads_appopen,
    C::string_star3_gift,
    C::string_game_parameters,
    C::open_pig_level,
    C::open_winbuff_level,
    C::open_starup_level,
    "endless_net_*",

    // Lives, and what each day or a few minutes bring: two accounts get no more of it than one.
    C::stringLife,
    C::stringTimer,
    C::exit_date_time,
    C::string_another_day_date,
    C::another_day_began,
    "string_seven_day_*",
    C::string_daily_rewards_first_shown,
    "string_lucky_spin_*",
    "string_luckyspin2_*",
    "MaxLuckCount",
    "LUCKY_SPIN_TIME",
    "LastFreeTurnTimeTicks",
    "LastFreeGiftTimeTicks",
    "CurFreeGoldTimes",
    C::string_shop_video_times,
    C::string_video_times_level,
    C::string_video_level_day_date,
    C::offline_data_time,
    "offline_times*",

    // Orders at the store. They are paid to whoever plays when they are delivered, and once.
    "order:*",
    "order_token:*",
    "GPA.*",
    "offer_contents:*",
    "piggy_offer_*",
    "owed_rewards_last",  // a window of the one who left must not find a reward of the other

    // Adverts and reports.
    "LAST_APPOPEN_ADS",
    "string_ad_revenue_*",
    "AdsLTV_*",
    "total*",
    "lifetime-*",
    "lastspin",
    "lastoffer*",
    "spin-notification",
    "LastConnect*",
    "astc_not_supported_reported",
    "etc_not_supported_reported",
};

// --- Drawers: each is a copy of the store's file ---

std::filesystem::path FileOfStore() { return engine::dataFolder().Root() / "store"; }
std::filesystem::path DrawerOf(std::string_view account) {
  return engine::dataFolder().Root() / "accounts" / engine::Md5(account);
}

struct Entry {
  std::string kind, key;
};

// A line has a value's kind, its key and the value itself.
std::vector<Entry> OfAccount(const std::filesystem::path& file) {
  std::vector<Entry> entries;
  for (const std::string& line : engine::Split(engine::ReadFile(file).value_or(""), '\n')) {
    std::vector<std::string> parts = engine::Split(line, '\t');
    if (parts.size() == 3 && !Belongings::StaysWithDevice(parts[1]))
      entries.push_back({std::move(parts[0]), std::move(parts[1])});
  }
  return entries;
}

bool FillDrawer(std::string_view account) {
  store().SetText(kDayOfAccount, C::current->AnotherDay);
  const std::optional<std::string> text = store().Write() ? engine::ReadFile(FileOfStore()) : std::nullopt;
  return text && engine::WriteFile(DrawerOf(account), *text);
}

void TakeFrom(const engine::Store& drawer, const std::vector<Entry>& entries) {
  for (const auto& [kind, key] : entries) {
    if (kind == "int") store().SetInt(key, drawer.GetInt(key));
    if (kind == "float") store().SetFloat(key, drawer.GetFloat(key));
    if (kind == "text") store().SetText(key, drawer.GetText(key));
  }
}

// --- What is also kept in memory ---

void ReadPlayerAgain() {
  GameData& player = *GameData::instance();
  ActivityManager& events = *ActivityManager::instance();
  events.ActivityOpenList.clear();
  events.DragonId = events.PiratekingId = events.EndlessTreasureId = 0;
  static_cast<GameDataActivities&>(player) = {};
  static_cast<GameDataAlbum&>(player) = {};
  static_cast<GameDataChallenges&>(player) = {};
  static_cast<GameDataDrops&>(player) = {};
  static_cast<GameDataSeasons&>(player) = {};
  player.StarAllNumber = player.PassLevelAddStarNum = player.PassLevelAddStarNum2 = 0;
  player.LevelEndGetGold = player.LevelPassGoldNum = 0;
  player.InitVideoCanUseInLevelBool = false;
  ScoreManager::instance()->ReadStore();
  player.RestData(player.GetPrefsToDict());
  player.InitLimitedTimeGift();
}

}  // namespace

bool Belongings::StaysWithDevice(std::string_view key) {
  for (const std::string_view about : {"bygone_", "left_", "reached_"}) {  // what `Period` notes of a value
    if (key.starts_with(about)) return StaysWithDevice(key.substr(about.size()));
  }
  return std::ranges::any_of(kOfDevice, [key](std::string_view name) {
    return name.ends_with('*') ? key.starts_with(name.substr(0, name.size() - 1)) : key == name;
  });
}

bool Belongings::ChangeHands(std::string_view from, std::string_view to) {
  GameData& player = *GameData::instance();
  Configure& settings = *Configure::instance();
  settings.SaveLifeInfo();
  player.AddTasksWithQuit();
  if (!FillDrawer(from)) return false;

  const engine::Store drawer(DrawerOf(to));
  for (const Entry& entry : OfAccount(FileOfStore())) store().Delete(entry.key);
  TakeFrom(drawer, OfAccount(DrawerOf(to)));
  ReadPlayerAgain();
  settings.InitPrefs();
  if (!store().Has(Configure::user_id)) player.RestAll();
  if (store().GetText(kDayOfAccount) != settings.AnotherDay) BeginDay();
  store().Delete(kDayOfAccount);
  store().Flush();
  return true;
}

void Belongings::BeginDay() {
  Configure& settings = *Configure::current;
  TaskManager::Instance()->ResetData();
  store().SetInt("Puzzle_Buff_Add_Max", settings.AddPuzzleMax = 0);
  store().SetInt(Configure::string_video_times_festival, settings.FestivalAdsTimes = 0);
  store().SetInt(Configure::festival_collect_day, settings.CurDayDrop = 0);
  store().SetInt(Configure::string_goldcoin_current_progress,
                 settings.goldcoin_current_progress = settings.goldcoin_total_progress);
  store().SetInt("string_goldcoin_is_complete", settings.goldcoin_is_complete = false);
}
