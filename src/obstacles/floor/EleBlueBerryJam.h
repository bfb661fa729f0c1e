#pragma once

#include "obstacles/Crate.h"

// Jam over a cell.
class EleBlueBerryJam : public Crate {
 public:
  void SetShowAnim();  // it has just come here
};
