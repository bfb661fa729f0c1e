#pragma once

// The snail race: floors, steps and balloons.
class SnailRacingData {
 public:
  int BalloonCount = 3;

  void Add_BalloonCount(int num);
  void Add_curFloorProgress(int num);
  void ClearData();
  void GM_UpdateData();  // reads the store again
};
