#pragma once

// The fishing contest: its rounds and stages.
class GeocachingData {
 public:
  int geocaching_Now_Num = 0;  // the round

  void Init();
  void Load();
  void Reset();
  int GetCount() const;
  int LevelNum() const;
};
