#pragma once

#include "engine/Engine.h"

// An orb's beam, and the cell at which it ends.
class BarEffectOrb2Control : public Component {
 public:
  int column = 0, row = 0;

  void SetColor(bool showColor2);  // the second colour of a double strike
};
