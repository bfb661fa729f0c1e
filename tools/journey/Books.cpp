#include "journey/Books.h"

#include <fmt/format.h>

#include <algorithm>
#include <optional>

#include "board/LevelFactory.h"
#include "engine/base/Json.h"
#include "engine/base/Text.h"
#include "hud/result/LevelEndWindow.h"
#include "map/hard/HardLevel.h"
#include "play/GameManager.h"
#include "shop/rewards/OwedRewards.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

using engine::DateTime;
using EnumAll::ITEM_ID;
using EnumAll::OutputType;

namespace {

constexpr auto kCoins = static_cast<std::size_t>(ITEM_ID::Gold);
constexpr auto kLives = static_cast<std::size_t>(ITEM_ID::Life);
constexpr auto kFiveMoves = static_cast<std::size_t>(ITEM_ID::Item5);
constexpr int kMostBoosters = 99, kMostCoins = 1000000;
constexpr int kThreeStars = 50;      // coins
constexpr double kLifeGrows = 1800;  // seconds

// From the log server's numbers.
std::optional<ITEM_ID> ItemOf(int number) {
  constexpr std::array kNumbers = {3, 4, 5, 6, 31, -1, 0, 1, 2, 7, 8};
  const auto* found = std::ranges::find(kNumbers, number);
  return found == kNumbers.end() ? std::nullopt
                                 : std::optional(static_cast<ITEM_ID>(found - kNumbers.begin()));
}

long Capped(std::size_t item, long count) {
  if (item == kCoins) return count > kMostCoins ? kMostCoins - 1 : count;
  return item == kLives ? count : std::min<long>(count, kMostBoosters);
}

// The use of a booster that a lesson has lent is reported, too.
bool IsLent(ITEM_ID item) {
  const GameData& player = *GameData::instance();
  const std::array lent = {player.isSevenFree, player.isFourTeenFree, player.isTwenty_threeFree,
                           player.isTwenty_EightFree};
  const auto slot = static_cast<std::size_t>(item);
  return slot < lent.size() ? lent[slot]
                            : item >= ITEM_ID::Item7 && item <= ITEM_ID::Item9 && player.isTenFree;
}

// What the stars of all results have paid. The last level of the road pays nothing.
int StarCoins() {
  constexpr int kOfHardLevel[] = {0, 10, 25, kThreeStars};
  const GameData& player = *GameData::instance();
  int coins = 0;
  for (const auto& [level, result] : player.levelStatistics)
    coins += result.level_star == 3 && level < LevelFactory::TotalLevels ? kThreeStars : 0;
  for (const std::shared_ptr<HardLevel>& chapter : player.HardLevelDict) {
    if (!chapter) continue;
    for (const int stars : chapter->star) coins += kOfHardLevel[stars];
  }
  return coins;
}

DateTime UnlimitedUntil(DateTime now) { return now.AddSeconds(Configure::instance()->timerInfinite); }

}  // namespace

Purse Books::Held() {
  const GameData& player = *GameData::instance();
  return {player.singleBreaker,    player.rowBreaker,  player.columnBreaker,       player.rainbowBreaker,
          player.fiveMoves,        player.ovenBreaker, player.beginEffectOne,      player.beginEffectTwo,
          player.beginEffectThree, player.playerCoin,  Configure::instance()->life};
}

Purse Books::Owed() {
  Purse owed{};
  for (const OwedRewards::Entry& entry : OwedRewards::All()) {
    for (const Good& good : entry.goods) {
      if (good.Id() < std::ssize(owed)) owed[good.Id()] += good.count * (entry.doubled ? 2 : 1);
    }
  }
  return owed;
}

std::string_view Books::NameOf(std::size_t item) {
  constexpr std::string_view kNames[] = {"hammers",        "lines", "bombs",          "shuffles",
                                         "five moves",     "ovens", "first boosters", "second boosters",
                                         "third boosters", "coins", "lives"};
  return kNames[item];
}

// --- From sitting to sitting ---

void Books::Open() {
  if (!std::exchange(_diary.booksAreOpen, true)) {
    _diary.purse = Held();
    _change = {};
  }
  _starCoins = StarCoins();
  _lanterns = GameData::instance()->festivalCollect;
  if (Owed() != _diary.owed)
    _diary.Fault(fmt::format("owed before the restart: {}; after it: {}", fmt::join(_diary.owed, " "),
                             fmt::join(Owed(), " ")));
  if (UnlimitedUntil(_diary.now).AddMinutes(1) < _diary.unlimitedUntil)
    _diary.Fault("the restart has cost unlimited lives");
  CheckGrowth(Held()[kLives]);
  Compare(Held(), "after a restart");
}

void Books::Close() {
  _diary.owed = Owed();
  _diary.unlimitedUntil = UnlimitedUntil(_diary.now);
}

// --- What is reported ---

void Books::Hear(const engine::Json& record) {
  const std::string message = record["message"].Text();
  if (message == "End" && record["type"].Text() == "Win") _hasWon = true;
  if (message != "Output" && message != "Consume") return;
  const std::string items = record["items"].Text();
  _diary.Whisper(fmt::format("{} {}: {}", message, record["type"].Text(), items));
  for (const std::string& entry : engine::Split(items, ':')) {
    const std::vector<std::string> parts = engine::Split(entry, ',');
    if (const std::optional<ITEM_ID> item = ItemOf(engine::ToInt(parts.at(0))))
      Enter(message == "Output", record["type"].Int(), *item, engine::ToInt(parts.at(1)));
  }
}

void Books::Enter(bool isGain, int source, ITEM_ID item, int count) {
  const auto from = static_cast<OutputType>(source);
  if (isGain && from == OutputType::level && item == ITEM_ID::Gold && count == kThreeStars) ++_fiftyCoins;
  if (isGain && from == OutputType::recovery) _grown += count;
  if (!isGain && (item == ITEM_ID::Life || IsLent(item))) return;  // a lost level's life went at its start
  _change[static_cast<std::size_t>(item)] += isGain ? count : -count;
}

// --- What is not ---

void Books::Check() {
  const Purse held = Held();
  const GameData& player = *GameData::instance();
  if (std::exchange(_isLoggedIn, player.IsReconciled) != player.IsReconciled) {  // the cloud's copy may win
    _diary.purse = held;
    _change = {};
    _starCoins = StarCoins();
  }
  ReckonWin();
  ReckonStake(held);
  ReckonUnreported(held);
  CheckGrowth(held[kLives]);
  Compare(held, "in play");
}

// A first win is reported with the coins of three stars, whatever it has paid.
void Books::ReckonWin() {
  const int fifties = std::exchange(_fiftyCoins, 0);
  if (!std::exchange(_hasWon, false)) return;
  const int paid = StarCoins();
  _change[kCoins] += paid - std::exchange(_starCoins, paid) - (fifties > 0 ? kThreeStars : 0);
}

// One life as the curtain goes up before a level, and that one back if it is won.
void Books::ReckonStake(const Purse& held) {
  const long surplus = held[kLives] - _diary.purse[kLives] - _change[kLives];
  const Ref<GameManager> game = GameManager::current;
  const bool isOwnLevel = game && game != _paidIn;
  if (_stake == Stake::Paid && isOwnLevel) _stake = Stake::Played;
  if (_stake == Stake::Played && game && game->GameMode == GameModes::LevelCleared) _stake = Stake::Won;
  if (surplus == -1 && _stake != Stake::Paid && _stake != Stake::Won) {
    --_change[kLives];
    _stake = Stake::Paid;
    _paidIn = game;
  } else if (surplus == 1 && _stake == Stake::Won) {
    ++_change[kLives];
    _stake = Stake::None;
  } else if (!game && _stake != Stake::Paid) {
    if (_stake == Stake::Won) _diary.Fault("a level was won and has kept its life");
    _stake = Stake::None;
  }
}

void Books::ReckonUnreported(const Purse& held) {
  constexpr int kLanternsACoin = 10, kMostForLanterns = 99;
  const auto surplus = [&](std::size_t item) { return held[item] - _diary.purse[item] - _change[item]; };
  const GameData& player = *GameData::instance();

  const Ref<SceneObject> result = SceneObject::Find("LevelEndWindow(Clone)");
  const bool isDoubled = result && result->Get<LevelEndWindow>()->IsDouble;
  if (!std::exchange(_isDoubled, isDoubled) && isDoubled) _change[kCoins] += kThreeStars;

  const int forLanterns =
      std::min(std::exchange(_lanterns, player.festivalCollect) / kLanternsACoin, kMostForLanterns);
  if (_lanterns == 0 && surplus(kCoins) == forLanterns) _change[kCoins] += forLanterns;

  // Five moves that go straight from a pack or the stock to a level's counter.
  if (GameManager::current && surplus(kFiveMoves) == -1) --_change[kFiveMoves];
}

// One every half hour while any is missing: none sooner, none later.
void Books::CheckGrowth(long lives) {
  constexpr double kLeeway = 10;      // seconds
  constexpr long kNoticed = 15 * 60;  // frames; an advert stops the game's second hand
  DateTime& since = _diary.livesGrowSince;
  const int grown = std::exchange(_grown, 0);
  const double waited = since == DateTime() ? 0 : (_diary.now - since).TotalSeconds();
  if (grown * kLifeGrows > waited + kLeeway)
    _diary.Fault(fmt::format("{} lives have grown back in {:.0f} seconds", grown, waited));
  if (lives >= Configure::instance()->GetMaxLife()) {
    since = {};
  } else if (since == DateTime() || _diary.purse[kLives] + grown >= Configure::instance()->GetMaxLife()) {
    since = _diary.now;
  } else {
    since = since.AddSeconds(grown * kLifeGrows);
  }
  if (grown > 0 || waited < kLifeGrows + kLeeway || _overdueSince == 0) _overdueSince = _diary.frames;
  if (_diary.frames - _overdueSince < kNoticed) return;
  _diary.Fault(fmt::format("no life has grown back in {:.0f} seconds", waited));
  since = _diary.now;
}

void Books::Compare(const Purse& held, std::string_view when) {
  _haveMoved = held != _diary.purse;
  for (std::size_t item = 0; item < held.size(); ++item) {
    const long before = _diary.purse[item], change = _change[item];
    (change > 0 ? _diary.given : _diary.spent)[item] += std::abs(change);
    if (held[item] == Capped(item, before + change) && held[item] >= 0) continue;
    _diary.Fault(fmt::format("{} {}: {} {:+} are not {}", NameOf(item), when, before, change, held[item]));
  }
  _diary.purse = held;
  _change = {};
}
