#pragma once

#include <vector>

#include "engine/Engine.h"

class Jewel;

// A piece that comes to a sender drops in at the receiver, as if the receiver's column went on above it.
// Unseen ones let it fall in sight across a mere gap.
class Teleporter : public Component {
 public:
  int Code = 0;  // odd: a sender; the receiver has the next number
  int Column = 0, Row = 0;
  bool IsDown = true;      // a sender
  Ref<Teleporter> target;  // of a receiver: who sends to it
  Look<Animator> clips;

  bool CanTeleport() const;    // a piece waits, and there is room for it
  Ref<Jewel> GetSent() const;  // who waits at this receiver's sender; what is held there doesn't

  // Pieces that slide aside may find their way back to a sender, and would go round for ever. So a receiver
  // takes each piece only once, until something has left the board.
  void ForgetPassengers() { _passengers.clear(); }

 protected:
  void Update() override;

 private:
  Ref<Jewel> Waiting() const;
  bool IsOverGap(const Jewel& piece) const;
  void TeleportJewel(Jewel& piece);

  std::vector<Ref<Jewel>> _passengers;
};
