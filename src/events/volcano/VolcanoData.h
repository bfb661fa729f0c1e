#pragma once

#include "core/Singleton.h"

// The volcano race.
class VolcanoData : public Singleton<VolcanoData> {
 public:
  int state = 0;           // 1: it runs
  bool IsGuide = false;    // it is shown for the first time
  int passLevel = 0;       // stages that are behind the player
  bool ISPlayEnd = false;  // the panel has a result to show

  void Init();
  void SetNextTime();
  void SetISPlayEnd(bool ended);
  void SetPassLevel();  // a stage is won
  void SetLose();       // the player has lost a level
};
