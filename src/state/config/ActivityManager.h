#pragma once

#include <string>
#include <vector>

#include "engine/Engine.h"
#include "engine/base/DateTime.h"

// Knows which events are open in this run.
class ActivityManager : public Component {
 public:
  static Ref<ActivityManager> instance();  // none while the game quits
  static inline Current<ActivityManager> current;

  std::vector<int> ActivityOpenList;
  int DragonId = 0;  // the snail race that is open; 0: none
  int PiratekingId = 0;
  int EndlessTreasureId = 0;

  void Init();  // once; later calls do nothing
  const std::vector<int>& GetActivityOpenList() const { return ActivityOpenList; }
  void AddActivity(int id);
  void DragonOrPiratekingUpdate();    // for each new map: only there the next season begins
  void OpenToday();                   // starts the other events that have opened meanwhile
  int GetActivityTime(int id) const;  // seconds left

  // Events of some weekdays, which count from 1 for Monday: "5|6|7".
  static int GetActivityTimeByWeek(int id, std::string_view openDayStr);  // 0 on the other days
  static int GetCurrentDayOfWeek();
  static int LeftTimeToNight();
  static void CheckResetData();  // the fishing contest begins anew every week

  // --- The week of the endless treasure: ActivityManagerEndless.cpp ---
  // It turns on Monday at midnight in UTC+8. The time of a web server is trusted for seven days; without one
  // the device's clock decides.
  static constexpr int BeijingUtcOffsetHours = 8;
  static std::string EndlessTimeUrl();
  static Steps FetchAndCacheNetworkTime(std::string address = EndlessTimeUrl());
  static engine::DateTime GetTimeForEndlessCheck();
  static int GetEndlessTreasureCountdownSeconds();
  static void TryRefreshEndlessDataOnMonday();
  void OpenEndlessTreasure(int id);  // 301 to 399; another than the last one begins the chain anew

 protected:
  void Created() override { current = this; }

 private:
  void DragonOrPirateking(int id);

  bool IsInit = false;

 public:
  // --- Neither the game nor a tool calls these ---
  static int GetEndlessCountdownSeconds() { return GetEndlessTreasureCountdownSeconds(); }
};
