#include "core/bus/EventSystem.h"
#include "core/util/Period.h"
#include "engine/World.h"
#include "engine/base/Log.h"
#include "engine/device/WallClock.h"
#include "engine/files/Store.h"
#include "engine/scene/Scenes.h"
#include "events/daily/SevenDays.h"
#include "events/tasks/TaskManager.h"
#include "state/config/Configure.h"
#include "state/save/Belongings.h"
#include "state/save/GameData.h"

using engine::store;

namespace {

using C = Configure;

// They begin at 0 each day.
constexpr std::string_view kCounters[] = {"Puzzle_Buff_Add_Max",         C::string_video_times_festival,
                                          C::festival_collect_day,       C::string_shop_video_times,
                                          C::string_lucky_spin_isget,    C::string_luckyspin2_today,
                                          C::string_video_times_level,   SevenDays::kTaken,
                                          "string_goldcoin_is_complete", "CurFreeGoldTimes"};

Period Day() {
  std::vector<std::string> progress = TaskManager::ProgressKeys(), names = TaskManager::NameKeys();
  progress.insert(progress.end(), std::begin(kCounters), std::end(kCounters));
  for (const std::string_view name : {C::string_seven_day_date, C::string_lucky_spin_date,
                                      C::string_video_level_day_date, C::string_goldcoin_current_progress})
    names.emplace_back(name);
  return Period(C::another_day_began, Period::Length::Day, std::move(progress), std::move(names));
}

}  // namespace

std::string Configure::DayOf(engine::DateTime moment) {
  return Period(another_day_began, Period::Length::Day).Current(moment).Text("Md");
}
std::string Configure::Today() { return DayOf(engine::wallClock().Local()); }

void Configure::AnotherDayCheck(std::string_view date) {
  const bool knowsYear = store().Has(another_day_began);  // which the date leaves out
  const Period::Turned turned = Day().Turn(engine::wallClock().Local());
  const bool isNew = turned == Period::Turned::New && (knowsYear || date != AnotherDay);
  const bool hasTurned = isNew || turned == Period::Turned::Back;
  if (!hasTurned && date == AnotherDay) return;
  AnotherDay = date;
  store().SetText(string_another_day_date, date);
  if (!hasTurned) return EventSystem::PushEvent(EventNameConfig::EVENT_ANOTHER_DAY);
  if (isNew) {
    engine::Log::Info("A new day: {}", date);
    for (const std::string_view counter : kCounters) store().SetInt(counter, 0);
    store().SetText(string_lucky_spin_date, date);
    Belongings::BeginDay();
  } else {
    TaskManager::Instance()->ReadAgain();
  }
  AddPuzzleMax = store().GetInt("Puzzle_Buff_Add_Max");
  FestivalAdsTimes = store().GetInt(string_video_times_festival);
  CurDayDrop = store().GetInt(festival_collect_day);
  goldcoin_current_progress = store().GetInt(string_goldcoin_current_progress, goldcoin_total_progress);
  goldcoin_is_complete = store().GetInt("string_goldcoin_is_complete") == 1;
  curShopVideo = store().GetInt(string_shop_video_times);
  LuckySpinIsGet = store().GetInt(string_lucky_spin_isget);
  LastLuckySpin = store().GetText(string_lucky_spin_date);
  GameData::instance()->InitVideoCanUseInLevelBool = false;
  store().Flush();
  EventSystem::PushEvent(EventNameConfig::EVENT_ANOTHER_DAY);
  if (!isNew) return;

  AdRevenueTotal = 0;
  store().SetFloat(string_ad_revenue_total, 0);
  for (const RevenueMark& mark : RevenueMarks()) {
    this->*mark.isSend = false;
    store().SetInt(mark.name, 0);
  }
  GameData::instance()->ResetNetworkConnectSended();
  GameData::instance()->SendUserLoginData(false);
}

std::span<const Configure::RevenueMark> Configure::RevenueMarks() {
  static constexpr RevenueMark marks[] = {
      {"AdsLTV_Top50_OneDay", "AdsLTV_Top50", &Configure::AdsLTV_Top50, &Configure::AdsLTV_Top50_isSend},
      {"AdsLTV_Top40_OneDay", "AdsLTV_Top40", &Configure::AdsLTV_Top40, &Configure::AdsLTV_Top40_isSend},
      {"AdsLTV_Top30_OneDay", "AdsLTV_Top30", &Configure::AdsLTV_Top30, &Configure::AdsLTV_Top30_isSend},
      {"AdsLTV_Top20_OneDay", "AdsLTV_Top20", &Configure::AdsLTV_Top20, &Configure::AdsLTV_Top20_isSend},
      {"AdsLTV_Top10_OneDay", "AdsLTV_Top10", &Configure::AdsLTV_Top10, &Configure::AdsLTV_Top10_isSend},
  };
  return marks;
}

// Adverts pay in fractions of a cent: what is below a cent waits for the next one.
void Configure::AddAdRevenue(double num, std::string_view currency, std::string_view) {
  constexpr double kWorthReporting = 0.01;
  Currency = currency;
  AdRevenueGrandTotal += num;
  if (AdRevenueGrandTotal > kWorthReporting) {
    GameData::instance()->LogEventAds("s5_revenue_001", AdRevenueGrandTotal, Currency);
    AdRevenueGrandTotal = 0;
  }
  AnotherDayCheck(Today());
  AdRevenueTotal += num;
  store().SetFloat(string_ad_revenue_total, static_cast<float>(AdRevenueTotal));
  store().SetFloat(string_ad_revenue_grand_total, static_cast<float>(AdRevenueGrandTotal));
  for (const RevenueMark& mark : RevenueMarks()) {
    if (this->*mark.isSend || AdRevenueTotal <= this->*mark.value) continue;
    GameData::instance()->LogEventAds(mark.name, this->*mark.value, Currency);
    this->*mark.isSend = true;
    store().SetInt(mark.name, 1);
  }
  store().Flush();
}

void Configure::AddLevelAdRevenue_Bar(double num) {
  if (engine::scenes().Name() == "PlayNew") AdLevelRevenueTotal += num;
}

void Configure::AddLevelAdRevenue_Inter(double num) { AdLevelRevenueTotal += num; }

void Configure::AddLevelAdRevenue_Video(double num) {
  const std::string& asked = GameData::instance()->VideoRequestType;
  if (asked != "LuckySpin" && asked != "Freeift") AdLevelRevenueTotal += num;
}
