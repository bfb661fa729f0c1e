#include "obstacles/ghosts/PurpleGhost.h"

#include "board/PoolManager.h"
#include "core/sound/SoundManager.h"
#include "engine/World.h"
#include "engine/base/Random.h"
#include "engine/draw/Sprite.h"
#include "engine/motion/Tween.h"
#include "pieces/Jewel.h"
#include "play/GameManager.h"

namespace {

constexpr double kFrame = 1.0 / 60;
constexpr engine::Vec3 kHand{0.34f, -0.1f, -0.1f};
constexpr float kEmber = 0.42f, kFullSize = 0.95f;

Ref<Jewel> FuelAt(Cell cell) {
  if (!GameManager::current->IsInPlay()) return nullptr;
  const Ref<Jewel> piece = PoolManager::current->GetJewelAtLocation(cell.Column, cell.Row);
  return piece && !piece->IsLocked() && CanBurn(*piece) ? piece : nullptr;
}

}  // namespace

void PurpleGhost::SetFlame(Flame flame, std::string_view picture) {
  _flame = flame;
  Fireball->picture = picture;
  StopFlame();
}

void PurpleGhost::OnHit(int powerup) {
  IsButterflyAttack = false;
  if ((isMoving && !isThrowingFlame) || !WouldTake(powerup) || !TakeTurnToBeHit()) return;
  Stop("Attack");
  if (isThrowingFlame) {
    ShowSmoke();
    StopFlame();
  }
  if (HitPoints > 1) return Hurt(HitSounds[1]);
  Explode(HitSounds[0]);
}

void PurpleGhost::OnMove(MoveStep& step) {
  BlackGhost::OnMove(step);
  if (CanSetOff() && engine::random().board.Range(0, 3) == 0) Start(Attack(), "Attack");
}

// Until the board rests it can be hit as ever, and that spoils the attack, too.
Steps PurpleGhost::Attack() {
  co_await WaitForCalm();
  if (CanSetOff()) co_await ThrowFlame();
}

Steps PurpleGhost::ThrowFlame() {
  isThrowingFlame = isMoving = true;
  SoundManager::current()->PlayOnAudioSource("FireballSound");
  engine::Tween::Scale(Fireball, kFullSize, 81 * kFrame);
  co_await Seconds(81 * kFrame);
  anim->Play("Aim");
  co_await Seconds(41 * kFrame);
  ShowSmoke();
  if (const std::optional<Cell> target = GetDestination(); target && FuelAt(*target)) co_await Hurl(*target);
  StopFlame();
}

// The board goes on meanwhile: it burns what is there when it arrives.
Steps PurpleGhost::Hurl(Cell target) {
  const engine::Vec3 place(static_cast<float>(target.Column), static_cast<float>(target.Row));
  engine::Tween::Move(Fireball, place, 10 * kFrame).Ease(engine::Ease::Linear);
  co_await Seconds(15 * kFrame);
  const Ref<Jewel> piece = FuelAt(target);
  if (!piece) co_return;
  Ignite(*piece, _flame);
  SoundManager::current()->PlayCreateFireSound(0);
}

void PurpleGhost::StopFlame() {
  isThrowingFlame = isMoving = false;
  engine::Tween::KillAll(Fireball);
  Fireball->Object().SetLocalPosition(kHand);
  Fireball->Object().SetLocalScale(kEmber);
}

void PurpleGhost::ShowSmoke() const { ShowChips({engine::Emitter::Smoke}, Fireball->Object().Position()); }
