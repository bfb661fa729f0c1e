#pragma once

#include <array>
#include <string_view>

// The numbers that every room shares. Saves, tables and the log server keep them, so none may ever change.
namespace EnumAll {

// What a player can hold or be given. Reward texts name items by these numbers: "9#100:0#1" is 100 coins
// and a hammer.
enum class ITEM_ID {
  Item1 = 0,  // boosters of a running level: hammer,
  Item2 = 1,  // row,
  Item3 = 2,  // column,
  Item4 = 3,  // shuffle,
  Item5 = 4,  // five more moves,
  Item6 = 5,  // oven
  Item7 = 6,  // boosters chosen before a level
  Item8 = 7,
  Item9 = 8,
  Gold = 9,
  Life = 10,
  LifeInfinite1 = 11,  // unlimited lives: hours,
  LifeInfinite2 = 12,  // hours,
  LifeInfinite3 = 13,  // minutes
  Item7_limit = 14,    // minutes of unlimited boosters before a level
  Item8_limit = 15,
  Item9_limit = 16,
  puzzle_random = 17,
  puzzle_universal = 18,
  puzzle_integral = 19,
  fiveMove = 20,
  threeMove = 21,
  tenMove = 22,
  fifteenMove = 23,
  thirtyMove = 24,
  line = 25,
  boom = 26,
  windMill = 27,
  festival_collect = 28,
  LifeAct = 29,  // lives of the snail race
};

// Where something that a player got came from.
enum class OutputType {
  ad = 1,
  goldShop = 2,
  cashShop = 3,
  dailySign = 4,
  star = 5,
  wheelOfFortune = 6,
  moon = 7,
  dailyTask = 8,
  pirateGift = 9,
  season = 10,
  update = 11,
  recovery = 12,
  pigShop = 13,
  pirateKing = 14,
  puzzleCollect = 15,
  socialLogin = 16,
  returnGift = 17,
  level = 18,
  pirateLevel = 19,
  pirateKingLevel = 20,
  winBuff = 21,
  loopLevel = 22,
  festival = 23,
  discountGiftPack = 24,
  collectionMission = 25,
  collectShop = 26,
  snailRacing = 27,
  freeCoin = 28,
  crownGroupRank = 29,
  wheelOfFortune_1 = 30,
  wheelOfFortune_2 = 31,
  wheelOfFortune_3 = 32,
  awardDouble_1 = 33,
  awardDouble_2 = 34,
  fishing_1 = 35,
  fishing_2 = 36,
  freegift_1 = 37,
  freecoin_1 = 38,
  season_1 = 39,
  endless_1 = 40,
  endless_2 = 41,
  levelad_1 = 42,
  levelad_2 = 43,
  levelad_3 = 44,
  levelad_4 = 45,
  volcano = 46,
  none = 10000,
};

// Colours as numbers, for obstacles that keep pictures or jars in this order.
enum class jewelColor { red, green, blue, pink, yellow, white, COUNT, NONE };

constexpr std::array<std::string_view, 6> jewelColorNames = {"red",  "green",  "blue",
                                                             "pink", "yellow", "white"};

constexpr std::string_view NameOf(jewelColor color) {
  auto index = static_cast<std::size_t>(color);
  return index < jewelColorNames.size() ? jewelColorNames[index] : std::string_view{};
}

// Kinds of records for the log server; they travel by name.
enum class JSON_MESSAGE { Register, Login, Start, End, Pause, Opinion, Ad, Level, Pay };
constexpr std::string_view NameOf(JSON_MESSAGE message) {
  constexpr std::string_view names[] = {"Register", "Login", "Start", "End", "Pause",
                                        "Opinion",  "Ad",    "Level", "Pay"};
  return names[static_cast<int>(message)];
}

enum class JSON_MESSAGE_TYPE {
  Register,
  Login,
  Start,
  Win,
  Loser,
  Quit,
  Exit,
  In,
  Out,
  Opinion,
  Open,
  Cancel,
  Banner,
  Insert,
  Video
};
constexpr std::string_view NameOf(JSON_MESSAGE_TYPE type) {
  constexpr std::string_view names[] = {"Register", "Login",  "Start",  "Win",    "Loser",
                                        "Quit",     "Exit",   "In",     "Out",    "Opinion",
                                        "Open",     "Cancel", "Banner", "Insert", "Video"};
  return names[static_cast<int>(type)];
}

// Features that the remote schedule can open for a time; the schedule names them by text.
enum class SystemOpen { golden_pig, pig, winbuff, pirateking, starup, puzzlebuff };
constexpr std::string_view NameOf(SystemOpen system) {
  constexpr std::string_view names[] = {"golden_pig", "pig", "winbuff", "pirateking", "starup", "puzzlebuff"};
  return names[static_cast<int>(system)];
}

// What one entry of that schedule can say.
enum class SystemActivity { level, start, end, duration, force, interval, timetype };

// Settings that a table of game parameters may carry.
enum class GameParameters {
  winbuff_level_reduce,
  decay_level_reduce,
  lucky_time,
  ads_level,
  level_ads_times,
  level_ads_level,
  banner_inlevel,
};

}  // namespace EnumAll
