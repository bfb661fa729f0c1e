#pragma once

#include <array>
#include <map>
#include <string>
#include <string_view>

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
  bool IsOpenLaser() const;

  // By schedule: a system by its name ("pig"), an event by its id.
  bool IsActivityOpen(std::string_view system);
  bool ActivityIsOpen(int id, bool isFirst = false);
  void CleanActTime(std::string_view system);
  int GetOpenLevel(int id) const;  // -1: switched off
  int GetCurrentEndlessActivityId() const;

  bool ActivityCanGet(int id) const;  // its reward was not taken yet
  void SaveActivityIds(std::string_view ids);
  void SetActivityRedNumDic(int key, int num) { ActivityRedNumDic[key] = num; }
  int GetActivityRedNumDic(int key) const;
  std::string ChangeTimeToString(int seconds) const;  // "02:05", or days
};
