#pragma once

#include "obstacles/Hauler.h"

// A bomb with a straight belt of charges. Each special that hits it pulls one charge in, and with the last it
// blows up all around it.
class EleBombMachine : public Hauler {
 protected:
  bool Takes(const Hit& hit) override { return hit.powerup != Hit::kMatch; }
  std::string SegmentPicture(bool) const override { return "obstacles/bomb_machine_belt"; }
  Steps StartCollect() override;
};
