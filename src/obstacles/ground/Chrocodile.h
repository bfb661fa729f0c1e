#pragma once

#include "engine/Engine.h"

class Jewel;

// A crocodile lies in a cell. After a move the level picks one, and it swallows the piece in its cell.
class Chrocodile : public Component {
 public:
  int Column = 0, Row = 0;
  Look<Animator> _anim;

  bool HasJewel() const;
  void OnMove();

 private:
  Steps EatJewel(Ref<Jewel> jewel);
};
