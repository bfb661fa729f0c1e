#pragma once

#include <vector>

#include "engine/Engine.h"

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
  void DragonOrPiratekingUpdate();    // starts those that have opened meanwhile
  int GetActivityTime(int id) const;  // seconds left
  static void CheckResetData();

 protected:
  void Created() override { current = this; }
};
