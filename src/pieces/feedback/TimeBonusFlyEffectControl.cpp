/*
 * Shows how many moves were won and flies them to the counter, in three clips: appearing, flying,
 * ending. The header sets the times; without it the first wait is skipped.
 */
#include "pieces/feedback/TimeBonusFlyEffectControl.h"

#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Text.h"
#include "hud/bar/Header.h"
#include "hud/bar/HeaderMoves.h"

void TimeBonusFlyEffectControl::FlyToTitle(int addMove) {
  // Any number but 3 and 5 shows neither label.
  Add3->SetActive(addMove == 3);
  Add5->SetActive(addMove == 5);
  Start(Fly(), "Fly");
}

Steps TimeBonusFlyEffectControl::Fly() {
  const Look<Animator> clips = Get<Animator>();
  clips->Play("TimeBonusAppearA");
  const Look<Header> bar = Header::current.get();
  if (bar) co_await Seconds(bar->TimeBonusAppearTime);
  // Without a counter there is no goal, and the last clip follows at once.
  if (const Ref<HeaderMoves> counter = HeaderMoves::current) {
    clips->Play("TimeBonusFlyEffect");
    engine::Vec3 goal = counter->MovesNumber->Object().Position() - engine::Vec3(0, 0.5f);
    goal.z = 0;
    co_await engine::Tween::Move(*this, goal, bar ? bar->TimeBonusFlyTime : 1);
  }
  clips->Play("TimeBonusFlyEnd");
}
