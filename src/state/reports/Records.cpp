// The records of GameDataReports: what each is filled with.

#include <fmt/format.h>
#include <fmt/ranges.h>

#include <algorithm>

#include "board/Level.h"
#include "board/LevelFactory.h"
#include "core/util/TimeStamp.h"
#include "core/util/TimeUtil.h"
#include "engine/World.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/device/WallClock.h"
#include "engine/files/Store.h"
#include "play/GameManager.h"
#include "state/ChosenLevel.h"
#include "state/config/Configure.h"
#include "state/reports/UserData.h"
#include "state/save/GameData.h"

using EnumAll::ITEM_ID;
using std::to_string;

namespace {

// The greatest count that SendConsume passes on: 100000 still goes, 100001 is logged and dropped.
// SendConsumeList does not check it.
constexpr int kMostConsumed = 100000;
// Above this SendOutput puts 0 in place of the count, and still sends the record.
constexpr int kMostGiven = 50000;

std::string OpenedLevel() { return to_string(GameData::current->openedLevel); }

std::string Inventory() {
  const GameData& player = *GameData::current;
  Configure& settings = *Configure::instance();
  // Has to run before the table below, which copies its numbers while it is built; what is read
  // here would otherwise miss the list.
  settings.ReadLives();
  // Rounds to the nearest minute: 89 seconds give 1, 90 give 2.
  const auto minutes = [](float seconds) { return static_cast<int>(seconds / 60 + 0.5f); };
  // Log number and count, in the order in which they travel. These are the log's own numbers
  // already and must not pass through Output_ItemIdTransformToSmall2, which would turn 3 into 6.
  const std::pair<int, int> held[] = {{3, player.singleBreaker},
                                      {4, player.rowBreaker},
                                      {5, player.columnBreaker},
                                      {6, player.rainbowBreaker},
                                      {31, player.fiveMoves},
                                      {0, player.beginEffectOne},
                                      {1, player.beginEffectTwo},
                                      {2, player.beginEffectThree},
                                      {7, player.playerCoin},
                                      {8, settings.life},
                                      {1008, minutes(settings.timerInfinite)},
                                      {1000, minutes(settings.beginOneInfinite)},
                                      {1001, minutes(settings.beginTwoInfinite)},
                                      {1002, minutes(settings.beginThreeInfinite)},
                                      {34, player.goldenPigCoin},
                                      {32, player.universalCard},
                                      {36, player.winbuffCoin == 1},
                                      {37, player.winbuffCoin == 2},
                                      {38, 0},
                                      {39, player.piratekingNum},
                                      {42, player.festivalCollect}};
  std::string list;
  // A count of 0 is listed too: two of the first and none of the second begin the text with
  // "3,2:4,0".
  for (const auto& [number, count] : held)
    list += fmt::format("{}{},{}", list.empty() ? "" : ":", number, count);
  return list;
}

// Spreading leaves are counted by the cells that they have yet to cover.
void CountSpreadingLeaves(UserEndData& data, const Level& level) {
  // The last element refers to the record's own field, so the assignment in the loop changes
  // `data`.
  const std::tuple<const std::string&, int, std::string&> objectives[] = {
      {level.ObstacleName1, level.ObstacleNumMax, data.target1},
      {level.ObstacleName2, level.ObstacleNum2Max, data.target2},
      {level.ObstacleName3, level.ObstacleNum3Max, data.target3},
      {level.ObstacleName4, level.ObstacleNum4Max, data.target4}};
  for (const auto& [name, most, target] : objectives) {
    if (name != "LeavesSpread") continue;
    // Replaces the text that the record holds: a maximum of 40 with LeavesSpreadNum at 25 gives
    // "15". The first match ends the search.
    target = to_string(most - level.LeavesSpreadNum);
    return;
  }
}

// As the log server knows it. What is no moment stays as it is.
std::string TimeOfDay(const std::string& stamp) {
  const std::optional<engine::DateTime> local = TimeStamp::Local(stamp);
  return local ? local->Text(TimeUtil::Form) : stamp;
}

// Whole hours are not counted.
int SecondsOfPlay(const GameManager& game) {
  // The absolute value keeps the difference positive when the clock stands before UserStartTime.
  const auto seconds =
      static_cast<std::int64_t>(std::abs((engine::wallClock().Utc() - game.UserStartTime).TotalSeconds()));
  // The hours fall away before btime is subtracted: 3725 seconds and a btime of 25 give 100. With
  // 3610 seconds the result is -15, and 10 is reported instead.
  const int played = static_cast<int>(seconds % 3600) - game.btime;
  return played < 0 ? 10 : played;
}

// By these marks a level knows whether it is tried for the first time.
void MarkAsPlayed(int level) {
  engine::Store& store = engine::store();
  // KindOfLevel takes no argument, so the kind does not follow from `level`. Road and Boss share
  // one key that holds level_first_in; Snail builds its key from LeveSendId. The others mark the
  // number passed in: 12 gives "KL12" or "HL12".
  switch (KindOfLevel()) {
    case LevelKind::Road:
    case LevelKind::Boss:
      return store.SetInt(Configure::string_level_first_in, Configure::instance()->level_first_in);
    case LevelKind::Pirate:
      return store.SetInt("KL" + to_string(level), 1);
    case LevelKind::Snail:
      return store.SetInt("DL" + to_string(GameData::current->LeveSendId), 1);
    default:
      return store.SetInt("HL" + to_string(level), 1);
  }
}

// Sends nothing while there is no GameManager, so the callers need not ask first.
void SendEndOfRunningLevel(std::string_view type) {
  if (const Ref<GameManager> game = GameManager::current)
    game->SendEnd(type, 0, Configure::instance()->level_is_first_int);
}

}  // namespace

// --- The player comes ---

void GameDataReports::SendUserLoginData(bool loggedIn) {
  UserLoginData data("Login", "Login", OpenedLevel(), loggedIn ? "1" : "0");
  SendUserLoginDataToWeb(data);
}

// The inventory is taken at the moment of sending and replaces any items set before.
void GameDataReports::SendUserLoginDataToWeb(UserLoginData& data) {
  data.SetInfo(Inventory());
  SendUserDataToWeb(data, true);
}

// --- Levels ---

void GameDataReports::SendUserEndDataToWeb(UserEndData& data) {
  Configure& settings = *Configure::instance();
  // Without a running level the targets and dtime stay as the caller filled them.
  if (const Ref<GameManager> game = GameManager::current; game && game->level) {
    CountSpreadingLeaves(data, *game->level);
    data.dtime = data.type == "Exit" || data.type == "Quit" ? "" : to_string(SecondsOfPlay(*game));
  }
  // Reading the revenue also sets it to 0, so that the next end record does not count the same
  // money again.
  data.ad = fmt::format("{}", std::exchange(settings.AdLevelRevenueTotal, 0));
  SendUserDataToWeb(data, true);
  // The number is read back from the record's text, so the caller must have set the level before
  // sending.
  MarkAsPlayed(engine::ToInt(data.level));
  // Any type but "Win" costs a life, which follows as a second record. While timerInfinite is
  // above 0 it is booked as LifeInfinite3, not as Life.
  if (data.type == "Win") return;
  SendConsume(GameData::current->GetLevelType(), LevelFactory::CurrentLevel,
              settings.timerInfinite > 0 ? ITEM_ID::LifeInfinite3 : ITEM_ID::Life, 1);
}

void GameDataReports::SendLevelEndData() { SendEndOfRunningLevel("Loser"); }

void GameDataReports::SendUserQuitLevelToWeb() {
  GameData& player = *GameData::current;
  player.LoseWinbuff();
  SendEndOfRunningLevel("Quit");
  // This and the next call run even if there was no game to send the report.
  player.CheckIsWinBuffBossLevel(false);
  player.ResetWinBoss();
}

// --- Goods and money ---

bool GameDataReports::IsValidConsumeAmount(LogItem item, int count) {
  // For Item8 the count is held against the coins at the time of the call. With 100 coins a use of
  // 60 passes; asked after the deduction, with 40 left, it would be refused. Report first, then
  // deduct.
  return count >= 1 &&
         (item.number != LogItem(ITEM_ID::Item8).number || count <= GameData::current->playerCoin);
}

void GameDataReports::SendConsume(int kind, int level, LogItem item, int count) {
  if (!IsValidConsumeAmount(item, count))
    return engine::Log::Info("异常消耗数据被拦截: type={0}, num={1}", item.number, count);
  if (count > kMostConsumed) return engine::Log::Warning("Nobody spends {} of one item", count);
  SendConsumeList(kind, level, AddOutputItems("", item, count));
}

// Takes the list as it comes, without the checks of SendConsume, and sends an empty one too.
void GameDataReports::SendConsumeList(int kind, int level, std::string_view list) {
  Consume data(kind, level, list);
  SendUserDataToWeb(data, true);
}

void GameDataReports::SendOutput(EnumAll::OutputType source, LogItem item, int count, int level) {
  // A count already over the limit skips the conversion, so multiplying it by 60 cannot overflow.
  const int number = count > kMostGiven ? count : TimeToNum(item, count);
  // The limit holds for the converted number as well: 800 of LifeInfinite1 go as 48000, while 1000
  // would make 60000 and go as 0.
  SendOutputList(source, AddOutputItems("", item, number > kMostGiven ? 0 : number), level);
}

void GameDataReports::SendOutputList(EnumAll::OutputType source, std::string_view list, int level) {
  if (list.empty()) return;
  // Level 0, the default, stands for the opened level.
  Output data(static_cast<int>(source), level == 0 ? GameData::current->openedLevel : level, list);
  SendUserDataToWeb(data, true);
}

// Adding one of item 0 to "7,100" gives "7,100:3,1". An item that is already listed gets a second
// entry; counts are not summed.
std::string GameDataReports::AddOutputItems(std::string_view list, LogItem item, int count) {
  return fmt::format("{}{}{},{}", list, list.empty() ? "" : ":", Output_ItemIdTransformToSmall2(item), count);
}

// Translates the game's item number by its place in the table: 9 becomes 7, and 11 to 13 all
// become 1008. Numbers from 30 on, and negative ones, which turn huge in the cast, come back
// unchanged. Translate once only: 7 put in again would give 1.
int GameDataReports::Output_ItemIdTransformToSmall2(LogItem item) {
  constexpr std::array kByItem = {3,    4,    5,  6,  31, 5,  0,  1,  2,  7,  8,  1008, 1008, 1008, 1000,
                                  1001, 1002, 33, 32, 19, 11, 12, 13, 14, 15, 16, 17,   18,   42,   20};
  const auto index = static_cast<std::size_t>(item.number);
  return index < kByItem.size() ? kByItem[index] : item.number;
}

// Two of LifeInfinite1 become 120. It compares the game's number, so it needs the item before
// translation.
int GameDataReports::TimeToNum(LogItem item, int time) {
  return item.number == LogItem(ITEM_ID::LifeInfinite1).number ? time * 60 : time;
}

// --- Ratings, adverts, errors ---

void GameDataReports::StartSendUserDataToWebCo(std::shared_ptr<UserData> data) {
  SendUserDataToWeb(*data, false);
}
void GameDataReports::SendUserOpinionOpenDataToWeb(UserOpinionOpenData& data) {
  SendUserDataToWeb(data, false);
}
void GameDataReports::SendUserOpinionCancelDataToWeb(UserOpinionCancelData& data) {
  SendUserDataToWeb(data, false);
}
void GameDataReports::SendUserOpinionDataToWeb(UserOpinionData& data) { SendUserDataToWeb(data, false); }

void GameDataReports::SendUserAdData(int kind) {
  UserAdData data(kind);
  // Without a connection the record is dropped, not kept for later.
  if (CheckInternet()) SendUserAdDataToWeb(data);
}

void GameDataReports::CheckSendAdEvent(UserEventHandle::AdEventStep step) {
  using enum UserEventHandle::AdEventStep;
  // Depends on the order of the enumerators: steps before BannerLooked, and ArbitrarilyLoaded, are
  // passed on at each call.
  const bool onceARun = step >= BannerLooked && step != ArbitrarilyLoaded;
  if (onceARun && !_reportedSteps.insert(step).second) return;
  // The two opening steps precede the first event. A first BannerLooked thus sends Arbitrarily,
  // ArbitrarilyLoaded and BannerLooked; a second one has already returned above.
  for (const auto opening : {Arbitrarily, ArbitrarilyLoaded}) {
    if (_reportedSteps.insert(opening).second) UserEventHandle::SendAdEvent(opening, "");
  }
  UserEventHandle::SendAdEvent(step, "");
}

// --- Neither the game nor a tool calls these ---

void GameDataReports::SendUserStartDataToWeb(UserData& data) { SendUserDataToWeb(data, true); }

void GameDataReports::SendPayToWeb(std::string_view money, std::string_view payid) {
  const GameData& player = *GameData::current;
  // Counts alone, joined by colons without item numbers, so the position tells the item.
  // Reordering this array changes the meaning of the text.
  const std::array items{player.singleBreaker,  player.rowBreaker,      player.columnBreaker,
                         player.rainbowBreaker, player.fiveMoves,       player.beginChooseOne,
                         player.beginChooseTwo, player.beginChooseThree};
  UserPayData data("Pay", "Pay", OpenedLevel(),
                   engine::store().GetText(Configure::user_id).empty() ? "0" : "1");
  data.SetInfo(to_string(player.playerCoin), to_string(Configure::instance()->life),
               fmt::format("{}", fmt::join(items, ":")), money, payid);
  SendUserDataToWeb(data, true);
}

void GameDataReports::LogEventCloudWithError(std::string_view error) {
  const Configure& settings = *Configure::instance();
  ErrorData data;
  data.message = data.type = "Error";
  data.level = GameData::current->GetOpenLevelStr();
  data.register_ = TimeOfDay(settings.registerDateTime);
  data.season = TimeOfDay(settings.seasonOpenDateTime);
  data.log = error;
  SendErrorDataToWeb(data);
}

// 0 gives "Item1", 8 "Item9", 10 "Life" and 11 "LifeInfinite1"; 9 and whatever lies outside give
// "None".
std::string GameDataReports::GetItemsName(int index) {
  if (index >= 0 && index <= 8) return "Item" + to_string(index + 1);
  if (index >= 11 && index <= 13) return "LifeInfinite" + to_string(index - 10);
  return index == 10 ? "Life" : "None";
}
