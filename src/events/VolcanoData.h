#pragma once

#include "core/Singleton.h"

// The volcano race.
class VolcanoData : public Singleton<VolcanoData> {
 public:
  int state = 0;  // 1: it runs

  void Init();
  void SetLose();  // the player has lost a level
};
