#include "obstacles/covers/Clouds.h"

#include <algorithm>

#include "board/PoolManager.h"
#include "engine/World.h"
#include "engine/base/Random.h"
#include "obstacles/covers/CloudObstacle.h"

void Clouds::Started() {
  if (HitLives > 2) Get<CloudObstacle>()->PlayIdleEffect();
  Start(UpdateIdle(), "UpdateIdle");
}

void Clouds::ReinforceDestroyEffect(int level) {
  CloudObstacle& weather = *Get<CloudObstacle>();
  weather.StopIdleEffect();
  if (level == 0) weather.PlayBreakEffect();
  PoolManager::current->ShowEffect("CloudsBreak" + std::to_string(std::clamp(level, 1, 3)),
                                   Object().Position());
}

void Clouds::OnTouchAni() {
  TouchAni->Play("Crate_Touch");
  Grumble();
}

void Clouds::Grumble() const {
  if (HitLives > 1 && PoolManager::current)
    PoolManager::current->ShowEffect("CloudsIdle", Object().Position());
}

Steps Clouds::UpdateIdle() {
  while (HitLives > 1) {
    if (engine::random().show.Range(0, 100) < IdlePre) Grumble();
    co_await Seconds(engine::random().show.Range(std::max(IdleTime - 5, 1.f), IdleTime + 5));
  }
}
