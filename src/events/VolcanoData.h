#pragma once

#include "core/Singleton.h"

// The volcano race.
class VolcanoData : public Singleton<VolcanoData> {
 public:
  int state = 0;      // 1: it runs
  int passLevel = 0;  // stages that are behind the player

  void Init();
  void SetLose();  // the player has lost a level
};
