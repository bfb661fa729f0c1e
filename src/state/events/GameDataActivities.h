#pragma once

#include <array>
#include <cstdint>
#include <map>
#include <string>
#include <string_view>

#include "core/bus/Value.h"
#include "engine/base/DateTime.h"

// Which features and limited-time events are open for the player, and how long they still run. Part of
// GameData.
class GameDataActivities {
 public:
  static constexpr std::array<int, 3> BeginBoosterUnlockLevels = {7, 7, 7};

  std::string activityIds;  // those whose reward was taken: "101:205"
  std::map<int, int> ActivityRedNumDic;
  int openedLaserLevel = 0;

  // By opened level.
  bool IsInOpenLevel(int level) const;
  bool IsMaxLevel() const;  // still ten levels or more before the last one
  bool IsTasksOpen() const;
  bool IsDailySignOpen() const;
  bool IsPuzzleCollectOpen() const;
  bool IsPreItemOpen(int index) const;

  // --- By schedule: GameDataSchedule.cpp. Moments are texts; an empty one or "0" is none. ---
  static std::int64_t DateTimeToStamp(engine::DateTime local);  // milliseconds since 1970
  static std::int64_t ActHaveTime(std::string_view end);        // milliseconds left; all others give seconds
  static int ActHaveTimeInt(std::string_view end);
  static int ActHaveTimeIntByInterval(std::string_view end);
  static int ActHaveTimeIntByRegister(std::string_view start, std::string_view seconds);
  static bool IsInTime(std::string_view start, std::string_view end);
  static bool IsInTimeByRegister(std::string_view start, std::string_view seconds);
  static bool IsInSeasonTime(std::string_view start, std::string_view seconds);
  static std::string ChangeTimeToString(int seconds);  // "02:05", or days

  // A system by its name: "pig", "winbuff", "starup". Asking begins and ends its runs, and sets `runTime`.
  bool IsActivityOpen(std::string_view system);
  void CleanActTime(std::string_view system);           // ends the run
  bool IsOpenJustLevel(std::string_view system) const;  // it has no countdown

  // An event of the table by its id. Asking begins a season, and unless `isFirst` ends one.
  bool ActivityIsOpen(int id, bool isFirst = false);
  bool ActivityIsInTime(int id, bool isFirst);
  bool IsOpenLevel(int id) const;
  int GetOpenLevel(int id) const;  // -1: switched off
  int GetCurrentEndlessActivityId() const;

  // Rewards that were reached and not taken.
  int ActivityCollectShowRedByList(const Row& cells, bool checkEnd);
  bool CollectIsHaveGet(const Row& cells) { return ActivityCollectShowRedByList(cells, false) > 0; }
  static std::string AwardStr(std::string_view text, std::string_view award);  // both as one reward

  static bool IsSeasonOpen();
  bool IsInSeasonLevel(int level, int maxLevel) const;
  void SaveSeasonOpenTime();
  void ReturnSeason();          // if it ended too early
  void SaveNextOpenSeasonId();  // ends the season: its points, its pass and its marks go

  bool ActivityCanGet(int id) const;  // its reward was not taken yet
  void SaveActivityIds(std::string_view ids);
  void SetActivityRedNumDic(int key, int num) { ActivityRedNumDic[key] = num; }
  int GetActivityRedNumDic(int key) const;

 private:
  bool SeasonIsInTime(const Row& cells, bool isFirst);
  void BeginSeason();

 public:
  // --- Neither the game nor a tool calls these ---
  bool IsOpenLaser() const;
  bool ActivityCollectShowRed(int id);
  static engine::DateTime StampToDateTime(std::string_view stamp);
};
