#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/bus/Value.h"

// The fishing contest of a week: up to five rounds, each a line of stages with a reward. A video lands the
// next one; the round's offer lands them all.
class GeocachingData {
 public:
  static constexpr int kRounds = 5;
  static const std::vector<Row>& RowsOfRound(int round);
  enum Column { kAward = 1, kOldPrice = 3, kPrice = 4, kProduct = 5 };  // of these rows

  int geocaching_Now_Num = 0;  // the round
  std::vector<Row> AwardList;  // its offer, then its stages
  std::string oldcost, nowcost, buyid;
  std::vector<int> AwardCount;  // coins, by row
  int AllGlod = 0;              // all of these together

  void Init();
  void Load();
  void Reset();      // the round begins anew
  void CheckWeek();  // and with a new week the contest

  int Get_Geocaching_Now() const { return geocaching_Now_Num; }
  void Set_Geocaching_Now(int num);
  int LevelNum() const;  // stages that are claimed
  void SetLevelNum(int num);
  int GetCount() const { return static_cast<int>(AwardList.size()); }
  // Never while the table is wrong: what was caught waits until it is mended.
  bool IsFinished() const { return GetCount() > 1 && LevelNum() == GetCount() - 1; }
  const Row* GetInfo(int index) const;
  std::string AwardOf(int index) const;
  int GetAllNextGold(int index) const;
  std::string AllGlodS() const { return std::to_string(AllGlod); }

  // Marks the next stage, and owes its reward: that entry of `OwedRewards`. None: the round is finished.
  std::optional<int> ClaimStage();
  static int GetTimeInterval();             // seconds of rest after a catch,
  float GeocachingTime() const;             // and what is left of them
  std::string OnTimerLoadActivity() const;  // "1" while the last catch is only minutes ago

  // --- Neither the game nor a tool calls these ---
  int GetNextGold(int index) const;
};
