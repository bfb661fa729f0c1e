#include "obstacles/floor/EleBlueBerryJam.h"

#include "board/Level.h"
#include "board/PoolManager.h"
#include "core/sound/SoundManager.h"
#include "play/GameManager.h"

void EleBlueBerryJam::TakeHit(const Hit&) {
  PoolManager::current->ShowEffect("JamSplash", Object().Position());
  SoundManager::current()->PlayOnAudioSource(CrackSound);
  Leave();
}

void EleBlueBerryJam::OnCellFreed(int _column, int _row) {
  GameManager::current->level->SetBlueBerryJamAtLocationNull(_column, _row);
  Crate::OnCellFreed(_column, _row);
}

void EleBlueBerryJam::SetShowAnim() { TouchAni->Play("Show"); }
void EleBlueBerryJam::OnTouchAni() { TouchAni->Play("Wobble"); }
