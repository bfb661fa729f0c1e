#pragma once

#include "engine/Engine.h"

class Jewel;

// A piece that comes to a sender leaves at the receiver.
class Teleporter : public Component {
 public:
  int Code = 0;  // odd: a sender; the receiver has the next number
  int Column = 0, Row = 0;
  bool IsDown = false;     // a sender
  Ref<Teleporter> target;  // of a receiver: who sends to it

  bool CanTeleport() const;     // a piece waits, and there is room for it
  Ref<Jewel> GetJewel() const;  // who waits at this sender
};
