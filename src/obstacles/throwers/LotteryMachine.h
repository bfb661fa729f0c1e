#pragma once

#include "obstacles/Crate.h"

// Throws out items.
class LotteryMachine : public Crate {
 public:
  bool IsEjectTop = false;  // upwards
};
