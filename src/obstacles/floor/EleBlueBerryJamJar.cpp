#include "obstacles/floor/EleBlueBerryJamJar.h"

#include "board/PoolManager.h"
#include "core/bus/EventSystem.h"
#include "core/sound/SoundManager.h"

void EleBlueBerryJamJar::TakeHit(const Hit&) {
  IsButterflyAttack = false;
  CoolDown(HitTime);
  const bool breaks = HitLives == 1;
  PoolManager::current->ShowEffect(breaks ? "JamJarBreak" : "JamSplash", Object().Position());
  SoundManager::current()->PlayOnAudioSource(breaks ? CrackSound : HitSound);
  if (!breaks) {
    SetLives(HitLives - 1, 0);
    TouchAni->Play("Crate_Touch");
    return;
  }
  EventSystem::PushSynchronizationEvent(EventNameConfig::EVENT_CRATE_OBSTACLE,
                                        {"BlueBerryJam", column, row, WaitCreatTime});
  Leave();
}
