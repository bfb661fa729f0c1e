#pragma once

#include "engine/Engine.h"

class Jewel;

// Ties a booster chosen before the level to the piece that it will change.
struct JewelChange {
  Ref<Jewel> jewel{};  // none: it goes to the moves counter
  int Power = 0;
  bool Horizontal = false;
  int Index = 0;  // among the icons of the window
};
