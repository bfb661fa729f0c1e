#include "obstacles/floor/EleLawn.h"

#include "board/PoolManager.h"
#include "core/bus/EventSystem.h"
#include "core/sound/SoundManager.h"

void EleLawn::TakeHit(const Hit&) {
  IsButterflyAttack = false;
  CoolDown(HitTime);
  const bool blooms = HitLives == static_cast<int>(HitSprites.size()), isLast = HitLives == 1;
  PoolManager::current->ShowEffect(blooms ? "Break_Flows" : "Break_Grass_1", Object().Position());
  SoundManager::current()->PlayOnAudioSource(isLast ? CrackSound : HitSound);
  if (!isLast) {
    SetLives(HitLives - 1, 0);
    TouchAni->Play("Crate_Touch");
    return;
  }
  PoolManager::current->ShowEffect("Break_Box", Object().Position());
  EventSystem::PushSynchronizationEvent(EventNameConfig::EVENT_CRATE_OBSTACLE,
                                        {"Lawn", column, row, WaitCreatScene});
  Leave();
}
