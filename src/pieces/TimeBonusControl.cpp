#include "pieces/TimeBonusControl.h"

#include "engine/Animator.h"

// The clip hides it.
void TimeBonusControl::PlayDisapear() {
  if (Object().ActiveInScene()) Look<Animator>(Get<Animator>())->Play("CollectBonus");
}
