#include "obstacles/covers/CurtainFe.h"

#include "board/PoolManager.h"
#include "core/sound/SoundManager.h"
#include "engine/draw/Sprite.h"
#include "play/GameManager.h"

// Once the level has come in, its plate draws the eye.
void CurtainFe::Started() {
  After(3.4, [this] { OnTouchAni(); });
}

Steps CurtainFe::PlayFull() {
  const engine::Vec3 center = CurtainPic->Object().Position();
  GameManager::current->SetIsFly(true, waitFly + AniTime);
  SoundManager::current()->PlayOnAudioSource("IronStrainSound");
  for (const Look<Animator>& part : Ani) part->Play("Strain");
  co_await Seconds(waitFly);
  PoolManager::current->ShowEffect("CurFeBreak", center);
  Report("CurFe", {.from = center});
  co_await Open();
}
