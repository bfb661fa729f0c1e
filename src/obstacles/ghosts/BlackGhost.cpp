#include "obstacles/ghosts/BlackGhost.h"

#include "board/Level.h"
#include "board/PoolManager.h"
#include "core/sound/SoundManager.h"
#include "engine/World.h"
#include "engine/base/Random.h"
#include "factory/PlacePiece.h"
#include "pieces/Jewel.h"
#include "play/GameManager.h"

namespace {

bool IsPlainJewel(const Jewel& piece) {
  return piece.PowerUp == Jewel::kPlain && !piece.IsDestroyed && !piece.IsMerger && !piece.IsBomb &&
         !piece.IsButterfly && !piece.IsFruit && !piece.IsLilipad && !piece.IsLilipadHard && !piece.IsDirt;
}

}  // namespace

void BlackGhost::EnableSythe(bool enable) {
  HasSythe = enable;
  Sythe->Object().SetActive(enable);
}

void BlackGhost::EnableFire(int firelevel) {
  if (firelevel >= 1 && firelevel <= std::ssize(SytheFires)) SytheFires[firelevel - 1]->SetActive(true);
}

void BlackGhost::OnHit(int powerup) {
  const bool isForced = powerup == Hit::kForced;
  IsButterflyAttack = false;
  if ((!WouldTake(powerup) && !isForced) || !TakeTurnToBeHit()) return;
  if (isForced || HitPoints <= 1) return Explode(HitSounds[0]);
  Hurt(HitSounds[HitPoints > 2 ? 2 : 1]);
  if (HitPoints == 1 && HasSythe) DropSythe();
}

void BlackGhost::DropSythe() {
  HasSythe = false;
  Sythe->Play("Drop");
}

void BlackGhost::OnMove(MoveStep&) {
  if (engine::random().board.Range(0, MaxNum) == 1 && CanSetOff()) Start(MoveAround(), "MoveAround");
}

Steps BlackGhost::MoveAround() {
  isMoving = true;
  co_await WaitForCalm();
  if (const std::optional<Cell> destination = GetDestination()) {
    Object().SetLocalScale({destination->Column < column ? -1.f : 1.f, 1, 1});
    Occupy(*destination);
    SoundManager::current()->PlayGhostAppearSound();
    co_await Glide();
    SetButterfly();
  }
  isMoving = false;
}

void BlackGhost::SetButterfly() {
  const Ref<Jewel> piece = GameManager::current->level->GetJewel(column, row);
  if (!piece || !IsPlainJewel(*piece) || piece->IsButterflyAttack) return;  // a match gathers on it
  const Ref<Jewel> butterfly = PoolManager::current->GetPooledButterfly();
  if (!butterfly) return;
  butterfly->Object().tag = butterfly->color = piece->color;
  RemovePiece(*piece);
  PutPiece(*butterfly, {column, row});
  butterfly->IsLanded = true;
  WakeBoard();  // the piece may have been the last that fell
}
