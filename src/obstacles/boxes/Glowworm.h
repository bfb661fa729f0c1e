#pragma once

#include "obstacles/Yielder.h"

// It gives off a light with every hit. When the level has all its lights, the glowworms go and free their
// cells.
class Glowworm : public Yielder {
 public:
  Glowworm() : Yielder("Glowworm", EventNameConfig::EVENT_GlowwormPlayDieAnim) {}

 protected:
  void Retire() override { Start(PlayInAimn(), "PlayInAimn"); }

 private:
  Steps PlayInAimn();
};
