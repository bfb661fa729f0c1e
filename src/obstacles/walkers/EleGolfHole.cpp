#include "obstacles/walkers/EleGolfHole.h"

#include "core/sound/SoundManager.h"
#include "obstacles/BoardHold.h"

void EleGolfHole::DieAnim() {
  _isTaken = true;
  Start(EndAnim(), "EndAnim");
}

Steps EleGolfHole::EndAnim() {
  const BoardHold hold;
  anim->Play("Golf_End");
  SoundManager::current()->PlayOnAudioSource(HitSound);
  co_await Seconds(0.8);
  Report("Golf");
  Break();
}
