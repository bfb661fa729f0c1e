#pragma once

#include "obstacles/Crate.h"

class Torch;

// Puts out the torch whose code is one less than its own.
class TorchSwitch : public Crate {
 public:
  int Code = 0;
  Ref<Torch> TargetTorch;
};
