#include "journey/Books.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

#include <algorithm>

#include "board/LevelFactory.h"
#include "core/tables/JsonLoader.h"
#include "engine/base/Json.h"
#include "engine/base/Text.h"
#include "events/snail/SnailRacingData.h"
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
constexpr int kThreeStars = 50;  // coins

// "7,100:3,1", by the log server's numbers.
Purse GoodsOf(const std::string& items) {
  constexpr std::array kNumbers = {3, 4, 5, 6, 31, -1, 0, 1, 2, 7, 8};
  Purse goods{};
  for (const std::string& entry : engine::Split(items, ':')) {
    const std::vector<std::string> parts = engine::Split(entry, ',');
    const auto* found = std::ranges::find(kNumbers, engine::ToInt(parts.at(0)));
    if (found != kNumbers.end()) goods[found - kNumbers.begin()] += engine::ToInt(parts.at(1));
  }
  return goods;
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

double LifeGrows() { return Configure::instance()->GetRecoveryTime(); }  // seconds

DateTime UnlimitedUntil(DateTime now) { return now.AddSeconds(Configure::instance()->timerInfinite); }

}  // namespace

Purse Books::Held() {
  const GameData& player = *GameData::instance();
  return {player.singleBreaker,    player.rowBreaker,  player.columnBreaker,       player.rainbowBreaker,
          player.fiveMoves,        player.ovenBreaker, player.beginEffectOne,      player.beginEffectTwo,
          player.beginEffectThree, player.playerCoin,  Configure::instance()->life};
}

// Also the chests of the snail race that stand open: who takes none finds them on a map after its end.
Purse Books::Owed() {
  Purse owed{};
  const auto add = [&owed](const Goods& goods, int times) {
    for (const Good& good : goods) {
      if (good.Id() < std::ssize(owed)) owed[good.Id()] += good.count * times;
    }
  };
  for (const OwedRewards::Entry& entry : OwedRewards::All()) add(entry.goods, entry.doubled ? 2 : 1);
  const SnailRacingData& race = Configure::instance()->GetSnailRacingData();
  for (const auto& [id, floor] : JsonLoader::instance()->DragonLevelDict) {
    if (race.curFloorProgress >= floor.maxCount && !race.IsGet(id)) add(Rewards::Read(floor.Award), 1);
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
  EnterGains();
  if (!std::exchange(_diary.booksAreOpen, true)) {
    _diary.purse = Held();
    _change = {};
    _grown = 0;
    _diary.livesGrowSince = _diary.now.AddSeconds(Configure::instance()->timer - LifeGrows());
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
  const Purse goods = GoodsOf(items);
  if (message == "Output") {
    const auto source = static_cast<OutputType>(record["type"].Int());
    if (source >= OutputType::levelad_1 && source <= OutputType::levelad_4) _fromVideo = goods;
    return _gains.push_back({source, record["level"].Int(), goods, items});
  }
  for (std::size_t item = 0; item < kLives; ++item) {  // a lost level's life went at its start
    if (std::exchange(_fromVideo[item], 0) > 0 || !IsLent(static_cast<ITEM_ID>(item)))
      _change[item] -= goods[item];
  }
}

void Books::EnterGains() {
  for (const auto& [source, level, goods, items] : std::exchange(_gains, {})) {
    std::ranges::transform(_change, goods, _change.begin(), std::plus());
    if (source == OutputType::recovery) _grown += static_cast<int>(goods[kLives]);
    _promises.Given(source, level, goods, items);
  }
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
  EnterGains();
  ReckonStake(held);
  ReckonUnreported(held);
  CheckGrowth(held[kLives]);
  prices.Check(_diary.purse[kCoins] - held[kCoins]);
  Compare(held, "in play");
  _promises.Check();
}

// A first win is reported with the coins of three stars, whatever it has paid.
void Books::ReckonWin() {
  if (!std::exchange(_hasWon, false)) return;
  Purse forStars{};
  forStars[kCoins] = kThreeStars;
  const auto reported = std::ranges::find_if(
      _gains, [&](const Gain& gain) { return gain.source == OutputType::level && gain.goods == forStars; });
  if (reported != _gains.end()) _gains.erase(reported);
  const int paid = StarCoins();
  _change[kCoins] += paid - std::exchange(_starCoins, paid);
}

// One life as the curtain goes up before a level, and that one back if it is won.
void Books::ReckonStake(const Purse& held) {
  const long surplus = held[kLives] - _diary.purse[kLives] - _change[kLives];
  const Ref<GameManager> game = GameManager::current;
  if (_stake == Stake::Paid && game && game != _stakedIn) {
    _stake = Stake::Played;
    _stakedIn = game;
  }
  if (_stake != Stake::Paid && !_stakedIn) {
    if (_stake == Stake::Won) _diary.Fault("a level was won and has kept its life");
    _stake = Stake::None;
  }
  if (_stake == Stake::Played && _stakedIn->GameMode == GameModes::LevelCleared) _stake = Stake::Won;
  if (surplus == -1 && _stake != Stake::Paid && _stake != Stake::Won) {
    --_change[kLives];
    _stake = Stake::Paid;
    _stakedIn = game;  // a lost level, if the next try is paid there
  } else if (surplus == 1 && _stake == Stake::Won) {
    ++_change[kLives];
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
  const long withThem = Capped(kCoins, _diary.purse[kCoins] + _change[kCoins] + forLanterns);
  if (_lanterns == 0 && forLanterns > 0 && held[kCoins] == withThem) {
    Purse goods{};
    _change[kCoins] += goods[kCoins] = forLanterns;
    _promises.Given(OutputType::festival, 0, goods);
  }

  // The log server never hears of a second booster that is spent without a coin in the purse.
  constexpr auto kSecondBooster = static_cast<std::size_t>(ITEM_ID::Item8);
  if (GameManager::current && held[kCoins] < 1 && surplus(kSecondBooster) == -1) --_change[kSecondBooster];

  // Five moves that go straight from a pack or the stock to a level's counter.
  if (GameManager::current && surplus(kFiveMoves) == -1) --_change[kFiveMoves];
}

// One in the time that the settings give while any is missing: none sooner, none later.
void Books::CheckGrowth(long lives) {
  const double period = LifeGrows();
  constexpr double kLeeway = 10;      // seconds
  constexpr long kNoticed = 15 * 60;  // frames; an advert stops the game's second hand
  DateTime& since = _diary.livesGrowSince;
  const int grown = std::exchange(_grown, 0);
  const double waited = since == DateTime() ? 0 : (_diary.now - since).TotalSeconds();
  if (grown * period > waited + kLeeway)
    _diary.Fault(fmt::format("{} lives have grown back in {:.0f} seconds", grown, waited));
  if (lives >= Configure::instance()->GetMaxLife()) {
    since = {};
  } else if (since == DateTime() || _diary.purse[kLives] + grown >= Configure::instance()->GetMaxLife()) {
    since = _diary.now;
  } else {
    since = since.AddSeconds(grown * period);
  }
  if (grown > 0 || waited < period + kLeeway || _overdueSince == 0) _overdueSince = _diary.frames;
  if (_diary.frames - _overdueSince < kNoticed) return;
  _diary.Fault(fmt::format("no life has grown back in {:.0f} seconds", waited));
  since = _diary.now;
}

void Books::Compare(const Purse& held, std::string_view when) {
  _haveMoved = held != _diary.purse;
  _diary.lastLives += held[kLives] == 0 && _diary.purse[kLives] > 0;
  for (std::size_t item = 0; item < held.size(); ++item) {
    const long before = _diary.purse[item], change = _change[item];
    (change > 0 ? _diary.given : _diary.spent)[item] += std::abs(change);
    if (held[item] == Capped(item, before + change) && held[item] >= 0) continue;
    _diary.Fault(fmt::format("{} {}: {} {:+} are not {}", NameOf(item), when, before, change, held[item]));
  }
  _diary.purse = held;
  _change = {};
}
