#include "core/bus/EventSystem.h"
#include "core/util/Period.h"
#include "engine/World.h"
#include "engine/base/Log.h"
#include "engine/device/WallClock.h"
#include "engine/files/Store.h"
#include "engine/scene/Scenes.h"
#include "events/tasks/TaskManager.h"
#include "state/config/Configure.h"
#include "state/save/Belongings.h"
#include "state/save/GameData.h"

using engine::store;

namespace {

Period Day() { return Period(Configure::another_day_began, Period::Length::Day, TaskManager::StoredKeys()); }

}  // namespace

std::string Configure::DayOf(engine::DateTime moment) {
  return Period(another_day_began, Period::Length::Day).Current(moment).Text("Md");
}
std::string Configure::Today() { return DayOf(engine::wallClock().Local()); }

void Configure::AnotherDayCheck(std::string_view date) {
  const engine::DateTime now = engine::wallClock().Local();
  TaskManager& tasks = *TaskManager::Instance();
  if (Day().TurnBack(now, tasks.HasProgress())) tasks.ReadAgain();
  const bool knowsYear = store().Has(another_day_began);  // which the date leaves out
  const bool isNew = Day().Turn(now) && (knowsYear || date != AnotherDay);
  if (date == AnotherDay && !isNew) return;
  AnotherDay = date;
  store().SetText(string_another_day_date, date);
  if (!isNew) return;
  engine::Log::Info("A new day: {}", date);
  Belongings::BeginDay();

  AdRevenueTotal = 0;
  store().SetFloat(string_ad_revenue_total, 0);
  for (const RevenueMark& mark : RevenueMarks()) {
    this->*mark.isSend = false;
    store().SetInt(mark.name, 0);
  }

  curShopVideo = 0;
  store().SetInt(string_shop_video_times, 0);

  store().SetInt(string_luckyspin2_today, 0);
  LuckySpinIsGet = 0;
  store().SetInt(string_lucky_spin_isget, 0);
  LastLuckySpin = date;
  store().SetText(string_lucky_spin_date, date);
  SetCurFreeGoldTimes(0);
  store().Flush();

  EventSystem::PushEvent(EventNameConfig::EVENT_ANOTHER_DAY);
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
