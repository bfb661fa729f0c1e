#pragma once

// The fishing contest: its rounds and stages.
class GeocachingData {
 public:
  int geocaching_Now_Num = 0;  // the round

  void Init();
  void Load();
  void Reset();
  void Set_Geocaching_Now(int num);
  int GetCount() const;
  int LevelNum() const;
};
