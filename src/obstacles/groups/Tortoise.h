#pragma once

#include "obstacles/groups/Grouped.h"

// A tortoise sleeps in its shell. One hit turns it round and wakes it; when all of its group are awake, they
// leave.
class Tortoise : public Grouped {
 public:
  int SleepPre = 25;  // how often it snores, in percent
  Look<Animator> SleepEffect;

  void SetType(int colorType, int hitlevel);

 protected:
  void Started() override;
  void Strike(const Hit& hit) override;
  bool AskLevel() override;
  void Collect(bool IsCollect) override;

 private:
  Steps Turn();
  Steps ComeOut();
  void ShowSide();
  void UpdateSleep();
};
