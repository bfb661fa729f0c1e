#pragma once

#include "engine/Engine.h"

// A crocodile lies in a cell. After a move the level picks one, and it swallows the piece in its cell.
class Chrocodile : public Component {
 public:
  int Column = 0, Row = 0;

  bool HasJewel() const;
  void OnMove();
};
