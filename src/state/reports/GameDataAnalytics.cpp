/*
 * Turns moments of the game into named events with parameters and hands them to SocialManager.
 * Nearly every method builds its parameter list and ends in Send, which drops the event if the
 * cloud has not started. The exception is the LogEvent that takes a LogEventParam: it puts events
 * in eventCache while the cloud is unavailable, and SendCacheEvent plays them again. Level and
 * gold are read from GameData::current at the time of the call, so that object must exist even
 * when nothing is sent. Purchase events first turn a store id into a dollar price.
 */
#include "state/reports/GameDataAnalytics.h"

#include <cmath>

#include "engine/World.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/device/Device.h"
#include "services/social/SocialManager.h"
#include "shop/catalogue/PayTable.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

using engine::Json;
using std::to_string;

namespace {

constexpr int kLastWatchedLevel = 30;

// There may be no SocialManager at all, so the pointer is tested before its flag.
bool IsCloudReady() {
  const Ref<SocialManager> services = SocialManager::current();
  return services && services->cloudInitialized;
}

// Callers build the parameters before this check runs, so a dropped event still costs that work.
// Nothing is kept for later.
void Send(std::string_view event, std::vector<engine::JsonMember> parameters = {}) {
  if (IsCloudReady()) SocialManager::SendEvent(event, Json::Object(std::move(parameters)));
}

std::string OpenLevel() { return GameData::current->GetOpenLevelStr(); }
std::string Gold() { return to_string(GameData::current->playerCoin); }

// NaN serves as the fallback because no real price equals it. This keeps "0", a readable price of
// zero, apart from text that is not a number.
std::optional<double> Price(std::string_view text) {
  const double price = engine::ToDouble(text, std::nan(""));
  return std::isnan(price) ? std::nullopt : std::optional(price);
}

}  // namespace

// --- Levels ---

void GameDataAnalytics::SendFirstOpen() { Send("s5_first_open"); }

// The limit looks at the highest level opened, not the one being played: a player who has opened
// level 31 sends no more marks, even when replaying level 5.
void GameDataAnalytics::LevelEvent(int id) {
  if (GameData::current->openedLevel <= kLastWatchedLevel) CloudCommonEvent("s5_action_mark", to_string(id));
}

// A win up to level 30 sends two events, a later one only "LevelComplete". Here the limit applies
// to the level passed in, unlike in LevelEvent.
void GameDataAnalytics::SendLevelComplete(int level) {
  LogEventCloudWithLevel("LevelComplete");
  if (level <= kLastWatchedLevel) LogEventCloudWithLevel("s5_level_win");
}

// Level and gold go out as text, not as numbers.
void GameDataAnalytics::LogEventCloudWithLevel(std::string_view event) {
  Send(event, {{"Level", OpenLevel()}, {"Gold", Gold()}, {"Version", engine::device().version}});
}

void GameDataAnalytics::LevelUpEvent() { Send("level_up", {{"character", "1"}, {"level", OpenLevel()}}); }

// --- What else the player does ---

void GameDataAnalytics::JustEvent(std::string_view event) { Send(event); }

void GameDataAnalytics::CloudCommonEvent(std::string_view event, std::string_view id) {
  Send(event, {{"lv", OpenLevel()}, {"id", id}});
}

void GameDataAnalytics::PuzzleCollectEvent(std::string_view id) { CloudCommonEvent("s5_action_collect", id); }
void GameDataAnalytics::PuzzleEvent(int set) { CloudCommonEvent("s5_action_puzzle", to_string(set)); }
void GameDataAnalytics::FreeGiftEvent(std::string_view id) { CloudCommonEvent("s5_action_freegift", id); }
void GameDataAnalytics::DailyTasksEvent(std::string_view id) { CloudCommonEvent("s5_action_dailytasks", id); }

// The id and the task level go out as numbers here, while CloudCommonEvent sends its id as text.
void GameDataAnalytics::TaskEvent(int taskId, int taskLevel) {
  Send("s5_action_task", {{"lv", OpenLevel()}, {"id", taskId}, {"tasklv", taskLevel}});
}

void GameDataAnalytics::CommentEvent(int action, std::string_view star, std::string_view reason) {
  Send("s5_action_comment", {{"action", action}, {"star", star}, {"reason", reason}});
}

void GameDataAnalytics::LogEventPiratekingAward(std::string_view awardId) {
  Send("s5_pirateking_award", {{"awardid", awardId}, {"times", 1}});
}

// --- Adverts ---

void GameDataAnalytics::IVedioEvent(int close) {
  Send("s5_ads_ivideo", {{"lv", OpenLevel()}, {"close", close}});
}

void GameDataAnalytics::LogEventAds(std::string_view event, double value, std::string_view currency) {
  Send(event, {{"value", value}, {"currency", currency}, {"Level", OpenLevel()}});
}

// With justPay set, nothing is sent.
void GameDataAnalytics::LogEventAllValue(const Json& parameters, bool justPay) {
  if (!justPay) Send("Ad_Impression_Revenue", parameters.Members());
}

// --- Purchases ---

void GameDataAnalytics::SendSeasonAndGiftShow() { Send("s5_seasongift_show"); }
void GameDataAnalytics::SendSeasonAndGiftBuy() { Send("s5_seasongift_buy"); }
void GameDataAnalytics::SendPigAndDiscountBuy() { Send("s5_piganddic_buy"); }

// Sends two events: one shared with the discount package, so both can be counted together, and one
// of its own.
void GameDataAnalytics::SendGoldenPigBuy() {
  SendPigAndDiscountBuy();
  Send("s5_goldenpig_buy");
}

void GameDataAnalytics::SendDiscountPackageBuy() {
  SendPigAndDiscountBuy();
  Send("s5_discount_buy");
}

// Finds the price by what follows the application's name in the store id. The fixed list goes
// first, then PayTable, which is asked without the leading dot. The name followed by ".goldenpig"
// gives "2.99"; an id with another beginning, or one found in neither place, gives "0".
std::string GameDataAnalytics::PayIdChangeToUSD(std::string_view storeId) {
  constexpr std::pair<std::string_view, std::string_view> kFixed[] = {
      {".1life", "0.99"},     {"life2h", "1.99"},     {".0gift", "0.99"},    {".season", "4.99"},
      {".goldenpig", "2.99"}, {".1endless", "1.99"},  {".2endless", "6.99"}, {".3endless", "15.99"},
      {".4endless", "29.99"}, {".5endless", "69.99"}, {".6endless", "99.99"}};
  const std::string& application = engine::device().application;
  if (!storeId.starts_with(application)) return "0";
  // The dot stays in the rest, because the fixed suffixes contain it. "life2h" is the one without
  // a dot and must follow the name directly.
  const std::string_view rest = storeId.substr(application.size());
  for (const auto& [suffix, price] : kFixed) {
    if (rest == suffix) return std::string(price);
  }
  const std::optional<PayRow> row = rest.starts_with('.') ? PayTable::Find(rest.substr(1)) : std::nullopt;
  if (!row) return "0";
  const std::vector<std::string> parts = engine::Split(row->payMoney, '$');
  // Takes what follows the first '$', so "US$4.99" gives "4.99". Without a '$' the whole text is
  // the price.
  return parts[parts.size() > 1 ? 1 : 0];
}

// Only a price that cannot be read is worth a word.
void GameDataAnalytics::UploadPayEventToCloud(std::string_view storeId) {
  // An id that is not sold gives "0", which can be read, so it is not reported here.
  if (!Price(PayIdChangeToUSD(storeId))) LogEventError("OnChargeRequest2", storeId);
}

void GameDataAnalytics::LogEventPay(std::string_view orderId, std::string_view storeId,
                                    std::string_view url) {
  const std::string money = PayIdChangeToUSD(storeId);
  const std::optional<double> value = Price(money);
  // Leaving here also skips the revenue entry below, not just the event.
  if (!value || !IsCloudReady()) return;
  // Must come before the event is built: it fills in BundleVersion and DeviceId, which are read
  // below.
  GameData::current->SetSystemInfoInit();
  Configure& settings = *Configure::instance();
  Send("s5_pay_info", {{"value", *value},
                       {"currency", "USD"},
                       {"precisionType", "0"},
                       {"adNetwork", "googlepay"},
                       {"orderId", orderId},
                       {"itemId", storeId},
                       {"money", money},
                       {"Level", OpenLevel()},
                       {"version", settings.BundleVersion},
                       {"url", url},
                       {"deviceId", settings.DeviceId},
                       {"userId", GameData::current->UserId}});
  // Only orders with "GPA" in their id, the mark of Google Play order numbers, count as revenue.
  if (orderId.find("GPA") != orderId.npos) settings.AddAdRevenue(*value, "USD", orderId);
}

// --- Trouble ---

void GameDataAnalytics::LogEventError(std::string_view function, std::string_view detail) {
  // The function's name becomes the parameter's key and the detail its value.
  Send("ErrorLog", {{std::string(function), detail}});
}

// --- Events that wait ---

void GameDataAnalytics::LogEvent(std::string_view log_id) { CloudCommonEvent("s5_log_mark", log_id); }

// Takes the event by value, so it can be moved into the cache when it has to wait. Otherwise the
// three typed lists are joined into one, in the order floatParams, stringParams, doubleParams.
// Despite its name, floatParams holds 64-bit integers.
void GameDataAnalytics::LogEvent(LogEventParam event) {
  if (!SocialManager::current()->IsCloudAvailable()) {
    engine::Log::Debug("The event {} waits for the cloud", event.eventName);
    eventCache.push_back(std::move(event));
    return;
  }
  std::vector<engine::JsonMember> parameters;
  for (const auto& [name, value] : event.floatParams) parameters.push_back({name, value});
  for (const auto& [name, value] : event.stringParams) parameters.push_back({name, value});
  for (const auto& [name, value] : event.doubleParams) parameters.push_back({name, value});
  Send(event.eventName, std::move(parameters));
}

// --- Neither the game nor a tool calls these ---

void GameDataAnalytics::SendCacheEvent() {
  // The cache is emptied before the loop starts. LogEvent may put an event back while the cloud is
  // still unavailable, and adding to the vector being walked would break the loop.
  for (LogEventParam& event : std::exchange(eventCache, {})) LogEvent(std::move(event));
}

void GameDataAnalytics::SendLevelFial() { LogEventCloudWithLevel("LevelFailed"); }

void GameDataAnalytics::LogEventCloudWithPay(std::string_view event, std::string_view money, int coins,
                                             std::string_view id) {
  Send(event, {{"Level", OpenLevel()},
               {"Gold", Gold()},
               {"GetGold", to_string(coins)},
               {"Version", engine::device().version},
               {"Pay", money},
               {"Id", id}});
}

void GameDataAnalytics::SendConnectionSuccessEvent(std::string_view country) {
  Send("s5_network_connect_success", {{"country", country}});
}

void GameDataAnalytics::SendConnectionFailEvent(std::string_view country) {
  Send("s5_network_connect_fail", {{"country", country}});
}

void GameDataAnalytics::EarnGoldEvent(std::string_view amount, std::string_view currency) {
  // Reports the current level, where the other events use the highest opened one.
  Send("earn_virtual_currency", {{"value", amount},
                                 {"virtual_currency_name", currency},
                                 {"level", GameData::current->GetCurLevelStr()}});
}
