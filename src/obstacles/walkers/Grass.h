#pragma once

#include "obstacles/Crate.h"

// Grass on the path of a weeder.
class Grass : public Crate {
 public:
  int PathId = 0;
};
