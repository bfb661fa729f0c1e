/*
 * Loops without end: waits a drawn interval plus a random extra, then plays a drawn clip if the
 * animation has one of that name. If either list is empty it stops before drawing.
 */
#include "spare/RandomPlayAni.h"

#include "engine/World.h"
#include "engine/base/Random.h"
#include "engine/motion/Animator.h"

Steps RandomPlayAni::Stir() {
  engine::Random& dice = engine::random().show;
  const auto draw = [&dice](const auto& list) { return list[dice.Range(0, static_cast<int>(list.size()))]; };
  if (_animationNames.empty() || _randomIntervalTime.empty()) co_return;
  for (;;) {
    co_await Seconds(draw(_randomIntervalTime) + dice.Real());
    const std::string name = draw(_animationNames);
    if (_animation && _animation->Has(name)) _animation->Play(name);
  }
}
