#pragma once

#include <vector>

struct SnailRacingFloorInfo;

// Where the snail is.
struct SnailRacingDataTemp {
  int curFloorIndex = 1;     // from 1; one above the last floor is the top
  int curFloorProgress = 0;  // levels won, from the ground
  int BalloonCount = 3;
};

// The snail race: each won level is a step up a tower, each lost one pops a balloon, and with the last
// balloon the snail slides back to the start of its floor.
class SnailRacingData : public SnailRacingDataTemp {
 public:
  static constexpr int kBalloons = 3;
  enum class Outcome { None, Won, Lost };

  std::vector<int> AwardList;         // 1 for each floor whose chest is claimed
  int maxCount = 0;                   // floors
  Outcome PassLevel = Outcome::None;  // for the tower to show once
  SnailRacingDataTemp LastShowData;

  SnailRacingData() { GM_UpdateData(); }
  void GM_UpdateData();    // reads the store again
  void BeginRace(int id);  // unless it runs
  void PayLastRace();      // once it is over: the chests that were won and not taken
  void ClearData();
  void TakeSnapshot() { LastShowData = *this; }

  bool IsTop() const { return curFloorIndex > maxCount; }
  int InitFloorIndex() const;
  const SnailRacingFloorInfo* Get_FloorInfo(int id) const;  // above the top: the last floor but one
  float ShareOfFloor(int floor, int progress) const;        // from 0 to 1

  void Add_curFloorProgress(int num);
  void Set_curFloorProgress(int num);
  void Add_curFloorIndex(int num);
  int Get_BalloonCount() const { return BalloonCount; }
  void Add_BalloonCount(int num);
  void Set_BalloonCount(int num);

  bool IsGet(int floor) const;
  void Set_AwardList(int floor);

 private:
  void PayChests();  // that were won and not taken
};
