/*
 * Plays a marker's collecting clip, provided it is active in the scene.
 */
#include "pieces/feedback/TimeBonusControl.h"

#include "engine/motion/Animator.h"

// The clip hides it.
void TimeBonusControl::PlayDisapear() {
  if (Object().ActiveInScene()) Look<Animator>(Get<Animator>())->Play("CollectBonus");
}
