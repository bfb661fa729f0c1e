#pragma once

#include "obstacles/Staged.h"

// Four colas under four layers of ice, on two by two cells. The hit that breaks the last layer throws them
// onto the board, where each takes two hits.
class EleIceLocker : public Staged {
 public:
  int HitCount = 4;  // layers left

  bool CountsFor(std::string_view objective) const override { return objective == "ColdCola"; }

 protected:
  void Strike(const Hit& hit) override;

 private:
  void EjectFun();
};
