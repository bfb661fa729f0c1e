#include "obstacles/covers/EleTile.h"

#include "board/Level.h"
#include "board/PoolManager.h"
#include "core/sound/SoundManager.h"
#include "engine/World.h"
#include "engine/base/Random.h"
#include "pieces/Jewel.h"
#include "play/GameManager.h"

void EleTile::TakeHit(const Hit& hit) {
  IsButterflyAttack = false;
  if (hit.powerup == Hit::kMatch) return;
  PoolManager::current->ShowEffect("TileBreak", Object().Position());
  SoundManager::current()->PlayOnAudioSource(CrackSound);
  Leave();
}

void EleTile::OnCellFreed(int _column, int _row) {
  GameManager::current->level->SetTileAtLocationNull(_column, _row);
  Crate::OnCellFreed(_column, _row);
}

void EleTile::OnTouchAni() {
  if (anim->IsPlaying()) return;
  anim->Play("Wapian_Click");
  SoundManager::current()->PlayOnAudioSource(ClickSound);
}

void EleTile::Update() {
  constexpr const char* kRattles[] = {"Wapian_Down", "Wapian_Down2", "Wapian_Down0"};
  const GameManager* game = GameManager::current.get();
  if (!game || game->IsLanded || anim->IsPlaying()) return;
  const Ref<Jewel> piece = game->level->GetJewel(column, row);
  if (piece && !piece->IsLanded) anim->Play(kRattles[engine::random().show.Range(0, 3)]);
}
