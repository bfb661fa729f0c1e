#include "obstacles/covers/CloudObstacle.h"

#include "engine/World.h"
#include "engine/base/Random.h"
#include "engine/motion/Animator.h"
#include "engine/scene/Templates.h"

void CloudObstacle::PlayBreakEffect() {
  if (effectBreakTemplate.empty()) return;
  activeBreakEffect =
      engine::Instantiate(effectBreakTemplate, engine::Placement{.position = Object().Position()});
  if (activeBreakEffect) activeBreakEffect->Destroy(2);
}

void CloudObstacle::PlayIdleEffect() {
  if (effectIdleTemplate.empty() || activeIdleEffect) return;
  activeIdleEffect =
      engine::Instantiate(effectIdleTemplate, {.parent = &Object(), .position = Object().Position()});
}

void CloudObstacle::StopIdleEffect() {
  if (activeIdleEffect) activeIdleEffect->Destroy();
  activeIdleEffect = nullptr;
}

void CloudAnimator::PlayRandomLightningAnimation() {
  animator->Play(engine::random().show.Chance(0.5f) ? "Clouds_Lightning" : "Clouds_Lightning2");
}
