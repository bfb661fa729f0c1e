#pragma once

#include "engine/Engine.h"

// Hangs between two cells: above its own cell, or to the right of it. Nothing is swapped across it.
class Rope : public Component {
 public:
  int Column = 0, Row = 0;
  bool IsHorizontal = false;  // above

  void SwingLeft();
  void SwingRight();
};
